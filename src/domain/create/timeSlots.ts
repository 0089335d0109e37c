import type { MaybeText } from '@/core/text/maybeText';
import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { getZonedParts } from '@/core/time/zones';
import { clamp } from '@/core/values/numbers';
import { formatMinutesOfDay, MINUTES_PER_DAY, parseMinutesOfDay } from '@/domain/events/time/createClock';

export const CREATE_WHEN_TIME_SLOT_MINUTES = 15;
export const CREATE_WHEN_HOURS_12: readonly number[] = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12];
export const CREATE_WHEN_MINUTES: readonly number[] = [0, 15, 30, 45];
export const CREATE_WHEN_PERIODS = ['am', 'pm'] as const;

export type CreateWhenPeriod = (typeof CREATE_WHEN_PERIODS)[number];

export interface CreateWhenParts {
  hour12: number;
  minute: number;
  period: CreateWhenPeriod;
}

const DEFAULT_PARTS: CreateWhenParts = { hour12: 7, minute: 0, period: 'pm' };

const toHour12 = (hour: number) => ((hour % 12) + 12) % 12 || 12;

/** 23:53 becomes 0:00. */
function snapWithinDay(time: MaybeText): number | null {
  const minutes = parseMinutesOfDay(time);
  const step = CREATE_WHEN_TIME_SLOT_MINUTES;
  return minutes === null ? null : (Math.round(minutes / step) * step) % MINUTES_PER_DAY;
}

/**
 * Rounds to the nearest slot of the same hour, so that the minute wheel never changes the hour. Minute 53 becomes 45.
 */
function snapWithinHour(minute: number): number {
  const step = CREATE_WHEN_TIME_SLOT_MINUTES;
  return clamp(Math.round(minute / step) * step, 0, 60 - step);
}

function toParts(minutesOfDay: number): CreateWhenParts {
  const hour = Math.floor(minutesOfDay / 60);
  return { hour12: toHour12(hour), minute: minutesOfDay % 60, period: hour >= 12 ? 'pm' : 'am' };
}

function toLabel(minutesOfDay: number): string {
  const { hour12, minute, period } = toParts(minutesOfDay);
  return `${hour12}:${String(minute).padStart(2, '0')}${period}`;
}

export function composeCreateWhenHHmm({ hour12, minute, period }: CreateWhenParts): string {
  const hour = (toHour12(hour12) % 12) + (period === 'pm' ? 12 : 0);
  return formatMinutesOfDay(hour * 60 + snapWithinHour(minute));
}

export function parseCreateWhenParts(time: MaybeText, fallback = DEFAULT_PARTS): CreateWhenParts {
  const minutes = snapWithinDay(time);
  return minutes === null ? fallback : toParts(minutes);
}

export function indexOfCreateWhenHour(hour: number): number {
  return toHour12(hour) - 1;
}

export function indexOfCreateWhenMinute(minute: number): number {
  return Math.max(0, CREATE_WHEN_MINUTES.indexOf(snapWithinHour(minute)));
}

export function indexOfCreateWhenPeriod(period: CreateWhenPeriod): number {
  return CREATE_WHEN_PERIODS.indexOf(period);
}

export function formatCreateWhenMinuteLabel(minute: number): string {
  return String(snapWithinHour(minute)).padStart(2, '0');
}

export function formatCreateWhenPeriodLabel(period: CreateWhenPeriod): string {
  return period.toUpperCase();
}

/** Shows the exact time without rounding it to a slot. Otherwise a deadline of 23:59 would read as midnight. */
export function formatCreateWhenTimeLabel(time: MaybeText, placeholder = 'Pick time'): string {
  const minutes = parseMinutesOfDay(time);
  return minutes === null ? placeholder : toLabel(minutes);
}

/** Returns today's last slot if the next slot is tomorrow. */
export function nextCreateWhenTimeSlot(
  now: Instant = currentTime(),
  slotMinutes = CREATE_WHEN_TIME_SLOT_MINUTES,
  timeZone?: string,
): string {
  const step = Math.max(1, Math.floor(slotMinutes) || 1);
  const { hour, minute } = getZonedParts(now, timeZone);
  const next = Math.ceil((hour * 60 + minute) / step) * step;
  return formatMinutesOfDay(next >= MINUTES_PER_DAY ? MINUTES_PER_DAY - step : next);
}
