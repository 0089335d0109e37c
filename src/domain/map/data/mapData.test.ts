/*
 * Checks the rules behind the map's data: when clusters are loaded again, how ranked places mix
 * with personalized ones, which status a map gets, how friends are counted and when search results
 * are still current. The inputs are small plain objects, so the tests need no backend.
 */
import { expandClusterViewport, shouldRefreshClusterCoverage } from './clusterCoverage';
import { preserveTopRankedMapPlaces } from './foundationPlaces';
import { resolveMapDiscoveryOverlayStatus } from './foundationScope';
import { selectCurrentSearchMapEvents } from './mapEvents';
import { aggregateFriendsGoingByVenue } from './socialSignals';

it('loads cluster cells again when they are old, or when the view changes its zoom or moves too far', () => {
  const viewAt = (west: number) => ({
    scope: 'a',
    zoomBucket: 8,
    bounds: { north: 10, south: 0, west, east: west + 10 },
  });
  // The view is 10 wide and grows by 3.5 on each side, so the loaded box runs from -3.5 to 13.5.
  // Shrunk by a tenth of its width of 17, it ends at 11.8 in the east.
  const coverage = { ...viewAt(0), bounds: expandClusterViewport(viewAt(0).bounds), fetchedAt: 0 };
  const refreshes = (view: ReturnType<typeof viewAt>, now = 0) =>
    shouldRefreshClusterCoverage(coverage, view, now, 100);

  // This view ends at 11.5, within 11.8. The one that starts at 2 ends at 12, which is too far
  // although it still lies inside the loaded box.
  expect(refreshes(viewAt(1.5))).toBe(false);
  expect([
    refreshes(viewAt(2)),
    refreshes(viewAt(0), 100),
    refreshes({ ...viewAt(0), zoomBucket: 7 }),
  ]).toEqual([true, true, true]);
});

it('puts the best-ranked places before those sorted by taste', () => {
  // Rank 30 is beyond 25 and 0 is no rank, so just 1 and 3 move to the front. The third slot goes
  // to the first of the reversed list, 'rank-0'.
  const places = [3, 30, 1, 0].map((rank) => ({ id: `rank-${rank}`, name: 'Bar', city_rank: rank }));
  const kept = preserveTopRankedMapPlaces(places, [...places].reverse(), {
    limit: 3,
    preserveThroughRank: 25,
  });
  expect(kept.map(({ id }) => id)).toEqual(['rank-1', 'rank-3', 'rank-0']);
});

// The first two cases also set a failure, to show that pins and a running load win over it.
it.each([
  [{ pinCount: 1, foundationEventsFailed: true }, 'ready'],
  [{ foundationSettled: false, foundationSpotsFailed: true }, 'loading'],
  [{ viewportStatus: 'error' as const }, 'error'],
  [{}, 'empty'],
])('gives a map with %j the status "%s"', (changes, status) => {
  const settled = {
    pinCount: 0,
    foundationSettled: true,
    foundationEventsFailed: false,
    foundationSpotsFailed: false,
  };
  expect(resolveMapDiscoveryOverlayStatus({ ...settled, ...changes })).toBe(status);
});

it('counts a friend once at a venue, however many of its events they go to', () => {
  // Both of Ana's events are in the same hall, so she counts once. The event 'unknown' has no
  // venue in the list, so Ben counts only through 'a'.
  const rsvps = [
    ['ana', 'a'],
    ['ana', 'b'],
    ['ben', 'a'],
    ['ben', 'unknown'],
  ] as const;
  const counts = aggregateFriendsGoingByVenue(
    rsvps.map(([userId, eventId]) => ({ userId, eventId })),
    ['a', 'b'].map((id) => ({ id, venueId: 'hall' })),
  );
  expect([...counts]).toEqual([['hall', 2]]);
});

it('draws the results of a search only in the searched city', () => {
  const result = { query: 'jazz', backendCityKey: 'miami', events: [] };
  expect(selectCurrentSearchMapEvents(result, { query: 'jazz', backendCityKey: 'miami' })).toEqual([]);
  expect(selectCurrentSearchMapEvents(result, { query: 'jazz', backendCityKey: 'toronto' })).toBeNull();
});
