import {
  addDaysToDayKey,
  calendarDaysFrom,
  getCalendarDayKey,
  parseDayKey,
  startOfDay,
} from './calendarDays';
import { HOUR_MS } from './durations';
import { toIso } from './instants';
import { getZonedParts, isValidIanaTimeZone, zonedTimeToInstant } from './zones';

const NEW_YORK = 'America/New_York';

test('a late evening belongs to the day in its own time zone', () => {
  const evening = Date.parse('2026-06-12T03:30:00Z');
  expect(getCalendarDayKey(evening, NEW_YORK)).toBe('2026-06-11');
  expect(getZonedParts(evening, NEW_YORK)).toMatchObject({ hour: 23, minute: 30, weekday: 4 });
  expect(calendarDaysFrom(evening, evening + HOUR_MS, NEW_YORK)).toBe(1);
  expect(calendarDaysFrom(evening, evening + HOUR_MS, 'America/Vancouver')).toBe(0);
});

test("without a time zone, the device's current zone decides the day", () => {
  const build = Intl.DateTimeFormat;
  const goTo = (deviceZone: string) =>
    jest
      .spyOn(Intl, 'DateTimeFormat')
      .mockImplementation((locale, options) => new build(locale, { timeZone: deviceZone, ...options }));
  const evening = Date.parse('2026-06-12T03:30:00Z');

  jest.useFakeTimers();
  goTo('Asia/Tokyo');
  jest.advanceTimersByTime(HOUR_MS);
  expect(getCalendarDayKey(evening)).toBe('2026-06-12');
  goTo(NEW_YORK);
  jest.advanceTimersByTime(HOUR_MS);
  expect(getCalendarDayKey(evening)).toBe('2026-06-11');

  jest.useRealTimers();
  jest.restoreAllMocks();
});

test.each([
  ['an ordinary time', { month: 6, day: 11, hour: 20 }, '2026-06-12T00:00:00.000Z'],
  ['a skipped time', { month: 3, day: 8, hour: 2, minute: 30 }, '2026-03-08T07:30:00.000Z'],
  ['the first time after the skip', { month: 3, day: 8, hour: 3 }, '2026-03-08T07:00:00.000Z'],
  ['a repeated time', { month: 11, day: 1, hour: 1, minute: 30 }, '2026-11-01T05:30:00.000Z'],
])('finds the instant of %s', (_name, time, expected) => {
  expect(toIso(zonedTimeToInstant({ year: 2026, ...time }, NEW_YORK))).toBe(expected);
});

test('the day on which the clocks go forward has 23 hours', () => {
  const noon = Date.parse('2026-03-08T16:00:00Z');
  expect(startOfDay(noon, NEW_YORK, 1) - startOfDay(noon, NEW_YORK)).toBe(23 * HOUR_MS);
});

test('refuses days and zones that do not exist', () => {
  expect(parseDayKey('2026-02-29')).toBeNull();
  expect(addDaysToDayKey('2028-02-28', 1)).toBe('2028-02-29');
  expect(isValidIanaTimeZone('Mars/Olympus')).toBe(false);
});
