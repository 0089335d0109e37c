import { HOUR_MS } from '@/core/time/durations';

import { computeKickoffRelativeStatus } from './liveActivityStatus';

test.each([
  [-2 * HOUR_MS - 1, 'scheduled'],
  [-2 * HOUR_MS, 'pregame'],
  [0, 'live'],
  [3 * HOUR_MS - 1, 'live'],
  [3 * HOUR_MS, 'final'],
])('%i ms from kick-off a match is %s', (offsetMs, phase) => {
  const kickoffMs = Date.UTC(2026, 5, 11, 19);
  expect(computeKickoffRelativeStatus(kickoffMs, kickoffMs + offsetMs)).toMatchObject({
    status: phase,
    phase,
  });
});
