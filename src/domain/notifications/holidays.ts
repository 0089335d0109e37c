import type { TranslationKey } from '@i18n/translationKey';

import { trimToUndefined } from '@/core/text/trim';
import { daysBetween, formatDayKey, getCalendarDayKey, getWeekday } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { getZonedParts, zonedTimeToInstant } from '@/core/time/zones';

/** Months start at 1. Weekdays start at 0 for Sunday. */
type HolidayRule =
  | { kind: 'fixed'; month: number; day: number }
  | { kind: 'nth_weekday'; month: number; weekday: number; nth: number }
  | { kind: 'last_weekday'; month: number; weekday: number };

type HolidayName =
  Extract<
    TranslationKey,
    `notifications.intelligence.holidays.${string}`
  > extends `notifications.intelligence.holidays.${infer Name}`
    ? Name
    : never;

export type HolidayCalendarEntry = {
  id: string;
  searchTerm: string;
  rule: HolidayRule;
  labelKey: `notifications.intelligence.holidays.${HolidayName}`;
  countryCodes: readonly string[];
};

export type UpcomingHolidayContext = Pick<HolidayCalendarEntry, 'id' | 'labelKey'> & {
  daysUntil: number;
  year: number;
  countryCode?: string;
};

const US = ['US', 'USA'];
const ELSEWHERE = ['GB', 'UK', 'ES', 'FR', 'DE', 'PT', 'BR', 'MX', 'AR', 'CO', 'CA'];

const fixed = (month: number, day: number) => ({ kind: 'fixed', month, day }) as const;

const entry = (
  id: string,
  searchTerm: string,
  rule: HolidayRule,
  name: HolidayName,
  countryCodes: readonly string[] = US,
): HolidayCalendarEntry => ({
  id,
  searchTerm,
  rule,
  labelKey: `notifications.intelligence.holidays.${name}`,
  countryCodes,
});

export const HOLIDAY_CALENDAR: readonly HolidayCalendarEntry[] = [
  entry('us_valentines_day', 'Valentine', fixed(2, 14), 'valentinesDay'),
  entry('us_st_patricks_day', 'St Patrick', fixed(3, 17), 'stPatricksDay'),
  entry('us_cinco_de_mayo', 'Cinco de Mayo', fixed(5, 5), 'cincoDeMayo'),
  entry('us_memorial_day', 'Memorial Day', { kind: 'last_weekday', month: 5, weekday: 1 }, 'usMemorialDay'),
  entry('us_juneteenth', 'Juneteenth', fixed(6, 19), 'juneteenth'),
  entry('us_pride', 'Pride', { kind: 'last_weekday', month: 6, weekday: 0 }, 'pride'),
  entry('us_independence_day', 'Fourth of July', fixed(7, 4), 'usIndependenceDay'),
  entry('us_labor_day', 'Labor Day', { kind: 'nth_weekday', month: 9, weekday: 1, nth: 1 }, 'usLaborDay'),
  entry('us_halloween', 'Halloween', fixed(10, 31), 'halloween'),
  entry(
    'us_thanksgiving',
    'Thanksgiving',
    { kind: 'nth_weekday', month: 11, weekday: 4, nth: 4 },
    'thanksgiving',
  ),
  entry('us_christmas', 'Christmas', fixed(12, 25), 'christmas'),
  entry('us_new_years_eve', "New Year's Eve", fixed(12, 31), 'usNewYearsEve'),
  entry('new_years_eve', "New Year's Eve", fixed(12, 31), 'usNewYearsEve', ELSEWHERE),
];

export function findHolidayCalendarEntry(id: string): HolidayCalendarEntry | null {
  const wanted = id === 'halloween' ? 'us_halloween' : id;
  return HOLIDAY_CALENDAR.find((holiday) => holiday.id === wanted) ?? null;
}

function findDayOfMonth(rule: HolidayRule, year: number): number {
  const { month } = rule;
  if (rule.kind === 'fixed') return rule.day;
  const lastDay = Number(formatDayKey({ year, month: month + 1, day: 0 }).slice(-2));
  // The holiday is one of the seven days from this day on.
  const firstDay = rule.kind === 'nth_weekday' ? 7 * rule.nth - 6 : lastDay - 6;
  return firstDay + ((rule.weekday - getWeekday(formatDayKey({ year, month, day: firstDay })) + 7) % 7);
}

export function resolveHolidayDate(rule: HolidayRule, year: number): Date {
  return new Date(zonedTimeToInstant({ year, month: rule.month, day: findDayOfMonth(rule, year) }));
}

export function resolveUpcomingHolidayContext({
  now = currentTime(),
  lookaheadDays = 14,
  countryCode,
}: {
  now?: Instant;
  lookaheadDays?: number;
  countryCode?: string | null;
} = {}): UpcomingHolidayContext | null {
  const country = trimToUndefined(countryCode)?.toUpperCase();
  const today = getCalendarDayKey(now);

  let nearest: UpcomingHolidayContext | null = null;
  for (const { id, labelKey, rule, countryCodes } of HOLIDAY_CALENDAR) {
    if (country && !countryCodes.includes(country)) continue;

    let { year } = getZonedParts(now);
    const daysUntilIn = (inYear: number) =>
      daysBetween(today, getCalendarDayKey(resolveHolidayDate(rule, inYear)));
    if (daysUntilIn(year) < 0) year += 1;
    const daysUntil = daysUntilIn(year);
    if (daysUntil <= lookaheadDays && daysUntil < (nearest?.daysUntil ?? Infinity))
      nearest = { id, labelKey, daysUntil, year, countryCode: country };
  }
  return nearest;
}
