import { initI18n } from '@i18n/i18n';

import { buildDefaultWhen, finishWhen, formatCreateWhenSummary, moveStart } from './eventWhen';

afterAll(() => initI18n('en'));

test('the day of a draft is written in the app’s language', async () => {
  const when = { date: '2026-12-28', startTime: '19:00', endTime: '00:00' };
  expect(formatCreateWhenSummary(when)).toBe('Mon, Dec 28 · 19:00 - 24:00');
  await initI18n('es');
  expect(formatCreateWhenSummary(when)).toMatch(/^lun.* 28.* dic.* · 19:00 - 24:00$/);
});

test('today is the current day at the event, not on the host’s device', () => {
  jest.useFakeTimers({ now: new Date('2026-12-27T19:35:00Z') });
  expect(buildDefaultWhen('America/Los_Angeles')).toEqual({
    date: '2026-12-27',
    startTime: '11:45',
    endTime: '13:45',
  });
  expect(buildDefaultWhen('Asia/Karachi')).toMatchObject({ date: '2026-12-28', startTime: '00:45' });
  jest.useRealTimers();
});

test('a new start also moves a suggested end, but not an end that was chosen', () => {
  const when = { date: '2026-12-28', startTime: '03:00', endTime: '05:00' };
  expect(moveStart(when, '19:00')).toEqual({ startTime: '19:00', endTime: '21:00' });
  expect(moveStart({ ...when, endTime: '23:00' }, '19:00')).toEqual({ startTime: '19:00', endTime: '23:00' });
});

test.each([
  ['2027-03-14', '02:30', '04:30', 'skippedTime'],
  ['2027-03-13', '21:00', '02:30', 'skippedTime'],
  ['2027-03-14', '21:00', '02:30', { date: '2027-03-14', startTime: '21:00', endTime: '02:30' }],
  ['2027-03-14', '21:00', '', { date: '2027-03-14', startTime: '21:00', endTime: '23:00' }],
  ['2027-03-14', '21:00', 'late', 'pickEnd'],
])('near a clock change, %s from %s to "%s" gives %j', (date, startTime, endTime, answer) => {
  expect(finishWhen({ date, startTime, endTime }, 'America/New_York')).toEqual(answer);
});
