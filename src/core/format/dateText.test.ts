import { initI18n } from '@i18n/i18n';

import {
  formatAppDateTime,
  formatEventTime,
  formatEventTimeShort,
  formatRelativeTime,
  formatShortDateTime,
} from './dateText';

const NOW = Date.parse('2026-06-11T16:00:00Z');
const NEW_YORK = { timeZone: 'America/New_York' };
const plain = (text: string) => text.replace(/\s/g, ' ');

beforeAll(() => jest.useFakeTimers({ now: NOW }));
afterEach(() => initI18n('en'));

it.each([
  [-3600, 'Just now'],
  [29, 'Just now'],
  [30, '1m'],
  [59.5 * 60, '1h'],
  [23.5 * 3600, '1d'],
  [7 * 86_400, expect.stringMatching(/^Jun [45]$/)],
])('shows the age of a post that is %d seconds old', (seconds, text) => {
  expect(formatRelativeTime(NOW - seconds * 1000)).toEqual(text);
});

it.each([
  ['2026-06-12T03:05:00Z', NEW_YORK, 'Today · 11:05 PM', 'Today · 11:05 PM'],
  ['2026-06-12T04:05:00Z', NEW_YORK, 'Tomorrow · 12:05 AM', '12:05 AM'],
  ['2026-06-12T04:05:00Z', { timeZone: 'Asia/Tokyo', allDay: true }, 'Today · All day', 'Today · All day'],
  ['2026-06-10T23:00:00Z', NEW_YORK, 'Wed, Jun 10 · 7:00 PM', '7:00 PM'],
  ['2026-06-10T23:00:00Z', { ...NEW_YORK, namesZone: true }, 'Wed, Jun 10 · 7:00 PM EDT', '7:00 PM EDT'],
  [
    '2026-06-10T23:00:00Z',
    { timeZone: 'Africa/Accra', namesZone: true },
    'Wed, Jun 10 · 11:00 PM',
    '11:00 PM',
  ],
  ['soon', NEW_YORK, '', ''],
])('formats %s as the time of an event with the options %j', (instant, options, full, short) => {
  expect(plain(formatEventTime(instant, options))).toBe(full);
  expect(plain(formatEventTimeShort(instant, options))).toBe(short);
});

it('uses the 12-hour clock for events and the locale’s own clock for short dates', async () => {
  await initI18n('fr');
  expect(plain(formatEventTime(NOW, NEW_YORK))).toBe('Aujourd’hui · 12:00 PM');
  expect(formatShortDateTime('2026-06-11T23:05:00Z', null, NEW_YORK)).toBe('11 juin · 19:05');
});

it.each([
  ['2027-01-01T17:00:00Z', 'vendredi 1er janvier'],
  ['2026-12-31T17:00:00Z', 'jeudi 31 décembre'],
])('writes the day of %s as French does', (instant, day) => {
  const fields = { weekday: 'long', month: 'long', day: 'numeric', ...NEW_YORK } as const;
  expect(formatAppDateTime(instant, fields, 'fr')).toBe(day);
});

it('never throws for an invalid date or time zone', () => {
  expect(formatEventTime(NOW, { timeZone: 'Mars/Olympus' })).toBe(formatEventTime(NOW));
  expect(formatAppDateTime(NOW, { year: 'numeric', timeZone: 'Mars/Olympus' }, 'pt_PT')).toBe('2026');
  expect(formatAppDateTime(new Date(Number.NaN), {}, 'en')).toBe('');
});

it('formats a second event with the formatter of the first', () => {
  formatEventTime('2026-07-01T23:00:00Z', NEW_YORK);
  const build = jest.spyOn(Intl, 'DateTimeFormat');
  formatEventTime('2026-07-02T20:00:00Z', NEW_YORK);
  expect(build).not.toHaveBeenCalled();
});
