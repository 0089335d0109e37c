import { initI18n } from '@i18n/i18n';

import { composeCreateRsvpDeadline, formatCreateRsvpDeadlineSummary } from './rsvpDeadline';
import { getTimezoneLabelOn, getTimezoneShortLabel } from './scheduleLabels';
import {
  composeCreateWhenHHmm,
  formatCreateWhenTimeLabel,
  nextCreateWhenTimeSlot,
  parseCreateWhenParts,
} from './timeSlots';

test('converting a time slot to the values of the picker’s wheels and back returns the same slot', () => {
  const values = ['00:00', '00:45', '11:45', '12:00', '12:15', '23:45'];
  expect(values.map((value) => composeCreateWhenHHmm(parseCreateWhenParts(value)))).toEqual(values);
});

test('a label shows the exact time, but the picker’s wheels show a time slot', () => {
  expect(['18:40', '23:59', '25:00'].map((time) => formatCreateWhenTimeLabel(time))).toEqual([
    '6:40pm',
    '11:59pm',
    'Pick time',
  ]);
  expect(parseCreateWhenParts('23:53')).toEqual({ hour12: 12, minute: 0, period: 'am' });
  expect(composeCreateWhenHHmm({ hour12: 10, minute: 53, period: 'am' })).toBe('10:45');
});

test.each([
  [9, 0, '09:00'],
  [14, 7, '14:15'],
  [23, 50, '23:45'],
])('at %i:%i the suggested time slot is %s', (hour, minute, slot) => {
  expect(nextCreateWhenTimeSlot(new Date(2026, 5, 11, hour, minute))).toBe(slot);
});

test.each([
  ['2026-07-04T18:30', 'Sat July 4 · 6:30pm'],
  [composeCreateRsvpDeadline({ date: '2026-07-04', time: '7pm' }), 'Sat July 4'],
  ['2026-07-04 25:00', 'Add RSVP deadline'],
  ['', 'Add RSVP deadline'],
])('the deadline %p is shown as %p', (deadline, summary) => {
  expect(formatCreateRsvpDeadlineSummary(deadline)).toBe(summary);
});

test('a time zone is labelled with its short name, or with its id if the device has no short name for it', () => {
  const summer = new Date('2026-07-04T12:00Z');
  expect(
    ['America/Chicago', 'Europe/Paris', ' Mars/Base '].map((zone) => getTimezoneShortLabel(zone, summer)),
  ).toEqual(['CDT', 'GMT+2', 'Mars/Base']);
});

test.each([
  ['2027-04-15', '19:00', 'EDT'],
  ['2027-03-14', '01:30', 'EST'],
  ['2027-03-14', undefined, 'EDT'],
])('on %s at %s, the time zone of New York is labelled %s', (date, time, label) => {
  expect(getTimezoneLabelOn(date, time, 'America/New_York')).toBe(label);
});

test("a deadline's day is shown in the app's language", async () => {
  await initI18n('es');
  expect(formatCreateRsvpDeadlineSummary('2026-07-04 19:00')).toBe('sáb 4 de julio · 7:00pm');
});
