/*
 * Checks which source wins when clusters and roll-ups are combined from several, and which cities
 * and countries drop out on the way.
 */
import { buildEvent } from '@dev/testing/fixtures/events';
import { buildCity, buildCityPoint } from '@dev/testing/fixtures/globe';

import { buildCityClustersFromDiscoveryData, buildGlobeHierarchyClusters } from './cityClusters';
import { buildCountryClustersFromCityClusters } from './countryClusters';
import { buildGlobalCountryRollupsFromCityMapPoints, resolveEffectiveCountryRollups } from './countryRollups';

/**
 * The shared position is harmless, because no test looks at the coordinates of a city that is
 * placed by its row.
 */
const row = (cityKey: string) => ({ cityKey, displayName: cityKey, country: 'US', lat: 1, lng: 2 });

test('metrics raise event counts and add missing cities, but don’t bring back a city that was counted as empty', () => {
  // The city 'emptied' has a known count of 0, so its row and its 9 events in the metrics don't
  // bring it back. The city 'added' has no map point and comes from its row and metrics alone.
  // Miami's 0 isn't a known count, and its host flag lists it.
  const clusters = buildGlobeHierarchyClusters({
    globalCityMapPoints: [
      buildCityPoint('emptied', { eventsCount: 0 }),
      buildCityPoint('port-town'),
      buildCityPoint('miami', { eventsCount: 0, eventsCountKnown: false, isWorldCupHost: true }),
    ],
    hostCityGlobeMetrics: new Map(
      ['emptied', 'port-town', 'added'].map((key) => [key, { eventCount: 9, spotCount: 0 }]),
    ),
    discoveryCities: [row('emptied'), row('added')],
  });
  expect(clusters.map(({ name, eventCount }) => [name, eventCount])).toEqual([
    ['added', 9],
    ['Port Town', 9],
    ['Miami', 0],
  ]);
  // With 0 digits, a difference of less than 0.5 degrees passes.
  expect(clusters[2]?.coordinates[1]).toBeCloseTo(-80.2, 0);
});

test('without the backend’s city counts, the cities are built from the loaded events', () => {
  const events = ['food', 'music', 'music'].map((category) => buildEvent({ category, cityKey: 'miami' }));
  // The event with the blank key belongs to no city. The spot's city has no centre, row or
  // coordinates, so it can't be placed.
  const clusters = buildCityClustersFromDiscoveryData({
    events: [...events, buildEvent({ cityKey: ' ' })],
    spots: [{ id: 'a', name: 'Nowhere Bar', cityKey: 'unplaced' }],
    discoveryCities: [],
  });
  expect(clusters).toMatchObject([{ id: 'disc_miami', eventCount: 3, dominantCategory: 'music' }]);
});

test('different spellings of a country become one marker, at the position of one of its cities', () => {
  const cities = [
    buildCity('a', { country: 'USA', coordinates: [40, -90] }),
    buildCity('b', { country: 'United States' }),
  ];
  expect(buildCountryClustersFromCityClusters(cities, [])).toMatchObject([
    {
      id: 'country_united-states',
      name: 'United States',
      eventCount: 10,
      activeCityCount: 2,
      coordinates: [40, -90],
    },
  ]);
});

describe('roll-ups', () => {
  const cityMapPoints = [buildCityPoint('a', { country: 'MX', eventsCount: 10 })];
  // Roll-ups built on the device have a liveCount of 0, so the 1 set here shows which source a
  // result came from.
  const fromBackend = (eventCount: number) =>
    buildGlobalCountryRollupsFromCityMapPoints(cityMapPoints).map((rollup) => ({
      ...rollup,
      eventCount,
      liveCount: 1,
    }));

  // The two rows with 10 are ties, and there the preference decides. With 11 the backend wins and
  // with 9 the device wins, one row for each.
  test.each([
    [10, true, 0],
    [11, true, 1],
    [10, false, 1],
    [9, false, 0],
  ])(
    'a country with 10 events on the device and %i on the backend uses the higher count (device preferred if equal: %s)',
    (count, preferClientRollups, liveCount) => {
      const input = { cityMapPoints, networkRollups: fromBackend(count), preferClientRollups };
      expect(resolveEffectiveCountryRollups(input)).toMatchObject([{ liveCount }]);
    },
  );
});
