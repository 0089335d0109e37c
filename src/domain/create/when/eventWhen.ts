import { getCurrentLanguage, t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import { addDaysToDayKey, parseDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { parseClockFields, readClockFields } from '@/core/time/clockFields';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  CREATE_DATE_ISO_REGEX,
  formatMinutesOfDay,
  isValidCreateTimeHHmm,
} from '@/domain/events/time/createClock';
import {
  applyCreateStartTimeUpdate,
  hasValidCreateEventSchedule,
  normalizeOvernightEndTime,
  suggestDefaultEndTime,
} from '@/domain/events/time/createSchedule';

import type { CreateDraft } from '../createDraft';
import { nextCreateWhenTimeSlot } from '../timeSlots';
import { formatDay } from './monthGrid';

export type CreateWhenValue = Pick<CreateDraft, 'date' | 'startTime' | 'endTime'>;

const TYPED_TIME = /^([01]?\d|2[0-3])(?: *[:.h] *)?([0-5]\d)?(?: *([ap])\.? ?m?\.?)?$/i;

type WhenProblem = 'pickDate' | 'pickStart' | 'pickEnd' | 'endAfterStart' | 'skippedTime';

export function buildDefaultWhen(timeZone?: string): CreateWhenValue {
  const now = currentTime();
  const { date } = readClockFields(now, timeZone);
  const startTime = nextCreateWhenTimeSlot(now, undefined, timeZone);
  return { date, startTime, endTime: suggestDefaultEndTime(startTime) ?? '' };
}

export function finishWhen(
  { date, startTime, endTime }: CreateWhenValue,
  timeZone: string,
): CreateWhenValue | WhenProblem {
  const day = date.trim();
  const start = startTime.trim();
  if (!CREATE_DATE_ISO_REGEX.test(day) || !parseDayKey(day)) return 'pickDate';
  if (!isValidCreateTimeHHmm(start)) return 'pickStart';
  const end = endTime.trim() || (suggestDefaultEndTime(start) ?? '');
  if (!isValidCreateTimeHHmm(end)) return 'pickEnd';
  const when = { date: day, startTime: start, endTime: normalizeOvernightEndTime(start, end) };
  if (!hasValidCreateEventSchedule({ ...when, timeZone })) return 'endAfterStart';
  const endDay = when.endTime <= start ? addDaysToDayKey(day, 1) : day;
  // Reject a time that daylight saving skips, such as 2:30 when the clocks change from 2:00 to 3:00.
  const exists =
    parseClockFields({ date: day, time: start }, timeZone) &&
    parseClockFields({ date: endDay, time: when.endTime }, timeZone);
  return exists === null ? 'skippedTime' : when;
}

/** Reads "8:30", "8.30 pm", "20h30", "20h" and "8pm" too. Any other text stays as it is, because it may not be complete yet. */
export function readTypedTime(text: string): string {
  const [, hour, minute, period] = TYPED_TIME.exec(text.trim()) ?? [];
  if (!hour || !(minute ?? period ?? /h$/i.exec(text.trim()))) return text;
  const hours =
    period && Number(hour) <= 12 ? (Number(hour) % 12) + (/p/i.test(period) ? 12 : 0) : Number(hour);
  return formatMinutesOfDay(hours * 60 + Number(minute ?? 0));
}

export function moveStart({ date, startTime, endTime }: CreateWhenValue, nextStartTime: string) {
  const isSuggested = endTime === suggestDefaultEndTime(startTime);
  return applyCreateStartTimeUpdate({ date, endTime: isSuggested ? null : endTime, nextStartTime });
}

/** Shows an end at midnight as 24:00, for example "19:00 - 24:00". */
export function formatCreateWhenRangeClocks(startTime: string, endTime: string): string {
  const end = normalizeOvernightEndTime(startTime, endTime);
  return `${startTime} - ${end === '00:00' && startTime > end ? '24:00' : end}`;
}

export function formatCreateWhenSummary({ date, startTime, endTime }: CreateWhenValue): string {
  const fields = { weekday: 'short', month: 'short', day: 'numeric' } as const;
  const day = formatDay(trimToEmpty(date), fields, getCurrentLanguage());
  if (!day) return t('create.canvas.addDateTime');
  if (!isValidCreateTimeHHmm(startTime)) return day;
  const start = startTime.trim();
  const clocks = isValidCreateTimeHHmm(endTime) ? formatCreateWhenRangeClocks(start, endTime.trim()) : start;
  return joinLine(day, clocks);
}
