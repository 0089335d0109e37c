import { buildEvent } from '@dev/testing/fixtures/events';

import { buildBehavioralPreferenceBoost, toBehavioralSignals } from './behavioralBoost';

const NOW = '2026-06-30T12:00:00Z';
const events = ['a', 'b', 'c'].map((id) => buildEvent({ id, category: 'music' }));
const did = (activityType: string, entityId: string, createdAt = NOW) => ({
  activityType,
  entityId,
  createdAt,
});

test.each([
  ['a save and an answer add up', [did('event_save', 'a'), did('rsvp_going', 'a')], [6.5]],
  ['a month halves an answer', [did('rsvp_going', 'a', '2026-05-31T12:00:00Z')], [2]],
  ['a taste is capped', events.map(({ id }) => did('rsvp_going', id)), [8]],
  [
    'an unsave within the same millisecond undoes its save',
    [
      did('event_unsave', 'a', '2026-06-29T12:00:00.000200Z'),
      did('event_save', 'a', '2026-06-29T12:00:00.000100Z'),
    ],
    [],
  ],
  [
    'the future and unlisted events say nothing',
    [did('rsvp_going', 'a', '2026-07-01T00:00:00Z'), did('rsvp_going', 'z')],
    [],
  ],
])('%s', (_, activity, points) => {
  const boost = buildBehavioralPreferenceBoost(toBehavioralSignals(activity, events), {
    now: Date.parse(NOW),
  });
  expect(Object.values(boost)).toEqual(points);
});
