/*
 * Runs activity through both steps, from log entries to signals to points per bucket, at a fixed
 * time. The expected values are compared without their bucket names.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { buildBehavioralPreferenceBoost, toBehavioralSignals } from './behavioralBoost';

const NOW = '2026-06-30T12:00:00Z';
const events = ['a', 'b', 'c'].map((id) => buildEvent({ id, category: 'music' }));
/**
 * Activity happens at `NOW` by default, so its points haven't faded: 2.5 + 4 = 6.5.
 */
const did = (activityType: string, entityId: string, createdAt = NOW) => ({
  activityType,
  entityId,
  createdAt,
});

// Three RSVPs would give 12 points but stop at 8. The unsave is listed before the older save, so
// the result can't depend on input order.
test.each([
  ['the points of a save and an RSVP are added', [did('event_save', 'a'), did('rsvp_going', 'a')], [6.5]],
  ['an RSVP counts half after a month', [did('rsvp_going', 'a', '2026-05-31T12:00:00Z')], [2]],
  ['the points of a category are limited', events.map(({ id }) => did('rsvp_going', id)), [8]],
  [
    'an unsave within the same millisecond undoes its save',
    [
      did('event_unsave', 'a', '2026-06-29T12:00:00.000200Z'),
      did('event_save', 'a', '2026-06-29T12:00:00.000100Z'),
    ],
    [],
  ],
  [
    'activity in the future or at an unknown event is ignored',
    [did('rsvp_going', 'a', '2026-07-01T00:00:00Z'), did('rsvp_going', 'z')],
    [],
  ],
])('%s', (_, activity, points) => {
  const boost = buildBehavioralPreferenceBoost(toBehavioralSignals(activity, events), {
    now: Date.parse(NOW),
  });
  expect(Object.values(boost)).toEqual(points);
});
