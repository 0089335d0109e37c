/*
 * Checks the pin filters, the activity score, the chip order and the chill rule on built fixtures.
 * Pin start times are offsets from one fixed instant, which is also passed as now, so the boundary
 * cases don't depend on the clock.
 */
import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';
import { buildPin } from '@dev/testing/fixtures/places';

import type { MapPin } from '../pins/mapPin';
import { MAP_FILTER_CATEGORIES, pinMatchesMapFilter } from './lensFilters';
import { computeMapEntityActivityBreakdown } from './pinActivity';
import { enrichMapPinsWithFriendsGoing, enrichMapPinsWithTrendingSignal } from './signalEnrichment';
import { eventMatchesChillMapSignal } from './signalEvents';

const now = FIXTURE_NOW.getTime();
const inMinutes = (minutes: number) => new Date(now + minutes * 60_000).toISOString();

// In the last row, the caps leave 24 points for 300 people and 16 for 8 venue events. The distant
// start cuts those 40 to 10, below the 15 that 'active' needs.
it.each<[Partial<MapPin>, string[]]>([
  [{ placeCategory: 'venue', venueType: 'Sports Bar' }, ['bars_pubs', 'watch_parties', 'sports']],
  [{ placeCategory: 'nightclub', venueType: 'lounge' }, ['nightlife']],
  [{ venueType: 'cafe' }, ['food', 'coffee']],
  [
    { id: 'event:a', eventCategories: [], primaryEventCategory: 'watch_party' },
    ['fan_zones', 'watch_parties'],
  ],
  [{ id: 'event:a', venueType: 'park', discoveryFilterCategories: ['family'] }, ['family']],
  [{ friendsGoingCount: 1 }, ['friends', 'active']],
  [{ startsAt: inMinutes(30) }, ['active']],
  [{ startsAt: inMinutes(-240) }, ['live']],
  [{ startsAt: inMinutes(-241) }, []],
  [{ startsAt: inMinutes(5000), goingCount: 300, venueEventCount: 8 }, []],
])('finds a pin with %j by the filters %j', (fields, lenses) => {
  const pin = buildPin(fields);
  expect(MAP_FILTER_CATEGORIES.filter((lens) => pinMatchesMapFilter(pin, lens, now))).toEqual([
    'all',
    ...lenses,
  ]);
});

it('reduces the activity of an event that began 45 minutes ago to 65%', () => {
  // The score is 106 × 0.65 = 68.9. Happening now gives 30, the 40 people are capped at 30 and
  // give 24, two people here give 12, and the other 40 equals the weight of 'live'.
  const pin = buildPin({ startsAt: inMinutes(-45), goingCount: 40, hereNowCount: 2 });
  expect(computeMapEntityActivityBreakdown(pin, now).total).toBe(68.9);
});

it('adds a signal’s chip after the chips of stronger signals, and returns pins without the signal unchanged', () => {
  const other = buildPin({ placeId: 'other' });
  const pins = [buildPin({ chipTags: ['Jazz', 'Live now', 'Rooftop'] }), other];
  const [pin, untouched] = enrichMapPinsWithTrendingSignal(
    enrichMapPinsWithFriendsGoing(pins, new Map([['blue-anchor', 2]])),
    new Set(['blue-anchor']),
  );
  // 'Rooftop' falls off the end because the list is cut at four chips.
  expect(pin).toMatchObject({ friendsGoingCount: 2, chipTags: ['Friends', 'Live now', 'Trending', 'Jazz'] });
  expect(untouched).toBe(other);
});

it('counts a small event as chill until too many people are going', () => {
  const isChill = (goingCount: number) =>
    eventMatchesChillMapSignal(buildEvent({ eventScaleBucket: 'tiny', goingCount }));
  // With 120 going, only the quiet vibe can carry the event, as the small-event rule stops at 80.
  expect([120, 121].map(isChill)).toEqual([true, false]);
});
