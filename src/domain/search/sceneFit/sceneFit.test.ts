/*
 * Checks crowd levels and recommendation reasons at a fixed time, so that the age of a pulse
 * doesn't depend on the clock.
 */
import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { classifyCrowdLevel } from './crowdLevel';
import { buildSceneRecommendationReasons } from './recommendationReasons';

const JUST_NOW = '2026-06-11T15:50:00Z';

// The third and fourth cases repeat the 30 check-ins of the first, but with an old pulse and an
// invented event, and so yield no level.
test.each([
  [{ recentCheckinsCount: 30, lastPulseAt: JUST_NOW }, 'packed'],
  [{ recentCheckinsCount: 5, lastPulseAt: JUST_NOW }, 'getting_active'],
  [{ recentCheckinsCount: 30, lastPulseAt: '2026-06-11T12:00:00Z' }, null],
  [{ recentCheckinsCount: 30, lastPulseAt: JUST_NOW, source: 'mock' as const, id: 'invented' }, null],
  [{ sourcePayload: { listed_capacity: 40 } }, 'limited_space'],
  [{ vibeTags: ['Hidden gem'] }, 'hidden_ish'],
])('the crowd of %j is %s', (facts, level) => {
  expect(classifyCrowdLevel(buildEvent(facts), FIXTURE_NOW)).toBe(level);
});

// "chill" becomes the tag "low_key". The travel city holds too, but comes third and is cut off.
test('a card gives its two most personal reasons, and invents none', () => {
  const event = buildEvent({ watchPlaceId: 'copper', vibeTags: ['chill'] });
  const context = { followedVenueIds: ['copper'], wantedTags: ['low_key' as const], isTravelCity: true };
  expect(buildSceneRecommendationReasons(event, context, 2, FIXTURE_NOW)).toEqual([
    { key: 'sceneFit.reasons.followedNeighborhood' },
    { key: 'sceneFit.reasons.likesLowKey' },
  ]);
  // The event still has its tag, but nobody asked for it.
  expect(buildSceneRecommendationReasons(event, {}, 2, FIXTURE_NOW)).toEqual([]);
});
