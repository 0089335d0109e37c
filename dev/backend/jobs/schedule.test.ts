import { parseSchedule } from './schedule';

// 7 June 2026 is a Sunday.
test.each([
  ['*/15 * * * *', '2026-06-07T10:45:00Z', '2026-06-07T10:50:00Z'],
  ['* * * * *', '2026-06-07T10:45:00Z', '2026-06-07T10:45:01Z'],
  ['5,35 9-17 * * *', '2026-06-07T17:35:00Z', '2026-06-07T18:05:00Z'],
  ['0 3 * * 7', '2026-06-07T03:00:00Z', '2026-06-08T03:00:00Z'],
  ['0 0 1 6 1', '2026-06-08T00:00:00Z', '2026-07-01T00:00:00Z'],
  ['30 seconds', '2026-06-07T10:45:30Z', '2026-06-07T10:45:31Z'],
])('"%s" is due at %s and not at %s', (text, due, idle) => {
  const isDue = parseSchedule(text);
  expect([isDue?.(new Date(due)), isDue?.(new Date(idle))]).toEqual([true, false]);
});

test.each(['', '* * * *', '* * * * * *', '60 * * * *', '*/0 * * * *', '5 minutes', '60 seconds'])(
  'refuses "%s"',
  (text) => expect(parseSchedule(text)).toBeUndefined(),
);
