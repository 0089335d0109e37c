/*
 * Checks that the "For you" events are not taken over by the interest with the most or the
 * liveliest events. The first test looks at the rail alone, the second at the home section built
 * from it.
 */
import { buildEvent } from '@dev/testing/fixtures/events';

import { buildHomeEventsFirstSections } from '@/domain/discovery/home/eventsFirstSections';
import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { buildForYouRailEvents } from './rails';

test('an interest with many events leaves room for the member’s other interests', () => {
  // The parties come first and are twice the rail's limit of ten, so without mixing they could
  // fill it.
  const parties = Array.from({ length: 20 }, (_, n) =>
    buildEvent({ id: `party-${n}`, category: 'watch_party' }),
  );
  const concerts = Array.from({ length: 3 }, (_, n) => buildEvent({ id: `concert-${n}`, category: 'music' }));
  const weights = buildUserDiscoveryWeights({
    interests: [
      { id: 'int-sports', label: 'Sports', category: 'sports' },
      { id: 'int-music', label: 'Music', category: 'music' },
    ],
  });
  const ids = buildForYouRailEvents([...parties, ...concerts], weights).map(({ id }) => id);
  expect(ids).toHaveLength(10);
  // All three concerts must get in, and one of them must be among the first two, not just at the
  // end.
  expect(ids.filter((id) => id.startsWith('concert'))).toHaveLength(3);
  expect(ids.slice(0, 2).some((id) => id.startsWith('concert'))).toBe(true);
});

test('the "For you" rail also includes an interest whose events are few and quiet', () => {
  const now = new Date('2026-07-08T12:00:00-04:00');
  const series = (
    category: 'watch_party' | 'food' | 'festival' | 'music',
    count: number,
    pulseScore: number,
  ) =>
    Array.from({ length: count }, (_, n) =>
      buildEvent({
        id: `${category}-${n}`,
        category,
        pulseScore,
        startTime: '2026-07-20T20:00:00-04:00',
        endTime: undefined,
      }),
    );
  // The list has 10 + 10 + 5 + 2 = 27 events, with the two music events last and with the lowest
  // score.
  const events = [
    ...series('watch_party', 10, 80),
    ...series('food', 10, 70),
    ...series('festival', 5, 60),
    ...series('music', 2, 0),
  ];
  const weights = buildUserDiscoveryWeights({
    interests: [
      { id: 'int-sports', label: 'Sports', category: 'sports' },
      { id: 'int-music', label: 'Music', category: 'music' },
      { id: 'int-food', label: 'Food', category: 'food' },
    ],
  });
  // The first 25 events leave out both music events, so the suggestions contain none. The one
  // expected in the section has to come from the full list passed to
  // `buildHomeEventsFirstSections`.
  const suggestions = buildForYouRailEvents(events.slice(0, 25), weights, { now });
  const { forYou } = buildHomeEventsFirstSections(events, suggestions, {
    now,
    weights,
    timeZone: 'America/New_York',
  });
  expect(forYou).toHaveLength(8);
  expect(new Set(forYou.map(({ category }) => category))).toContain('music');
});
