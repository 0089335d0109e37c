import { notification } from '@dev/testing/fixtures/notifications';

import { HOUR_MS, MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import {
  formatEventReminderBody,
  formatEventReminderCountdownLabel,
  isStaleEventStartReminder,
  refreshEventStartReminderNotification,
} from './startReminders';

const NOW = Date.parse('2026-06-11T18:00:00Z');
const after = (ms: number) => toIso(NOW + ms);

test.each([
  [30 * SECOND_MS, '1 MIN', 'Gig starts in about 1 minute'],
  [59.5 * MINUTE_MS, '1 HR', 'Gig starts in about 1 hour'],
  [59.2 * MINUTE_MS, '59 MIN', 'Gig starts in about 59 minutes'],
  [89 * MINUTE_MS, '1 HR', 'Gig starts in about 1 hour'],
  [95 * MINUTE_MS, '2 HR', 'Gig starts in about 2 hours'],
  [310 * MINUTE_MS, '5 HR', 'Gig starts in about 5 hours'],
  [150 * MINUTE_MS, '3 HR', 'Gig starts in about 3 hours'],
  [1379 * MINUTE_MS, '23 HR', 'Gig starts in about 23 hours'],
  [1380 * MINUTE_MS, '1 DAY', 'Gig starts in about 24 hours'],
  [72 * HOUR_MS, '3 DAY', 'Gig starts in about 24 hours'],
  [0, null, 'Gig already started'],
])('%d ms before the start, the badge says %j and the text says "%s"', (ms, label, body) => {
  expect(formatEventReminderCountdownLabel(after(ms), NOW)).toBe(label);
  expect(formatEventReminderBody('Gig', after(ms), NOW)).toBe(body);
});

test('a reminder of a match names both teams', () => {
  const reminder = notification({
    type: 'team_match_soon',
    body: 'A match you follow kicks off soon.',
    metadata: { i18n_params: { home: 'Mexico', away: 'South Africa' } },
  });
  expect(refreshEventStartReminderNotification(reminder, after(3 * HOUR_MS), NOW).body).toBe(
    'Mexico vs. South Africa starts in about 3 hours',
  );
});

test('a reminder shows its event’s new start time, and disappears at that time, or after some hours if the time is unknown', () => {
  const reminder = notification({ type: 'reminder', body: 'Fado Night starts in about 5 hours' });
  const moved = refreshEventStartReminderNotification(reminder, after(2 * HOUR_MS), NOW);
  expect(moved).toMatchObject({
    title: 'Starting soon',
    body: 'Fado Night starts in about 2 hours',
    thumbnailBadge: 'countdown',
    metadata: { event_starts_at: after(2 * HOUR_MS) },
  });
  expect(isStaleEventStartReminder(moved, NOW)).toBe(false);
  expect(isStaleEventStartReminder(moved, NOW + 2 * HOUR_MS)).toBe(true);

  const untimed = (ageHours: number) =>
    notification({ type: 'reminder', createdAt: after(-ageHours * HOUR_MS) });
  expect([5, 7].map((age) => isStaleEventStartReminder(untimed(age), NOW))).toEqual([false, true]);
});
