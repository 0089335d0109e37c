import { buildEvent } from '@dev/testing/fixtures/events';
import { buildCity } from '@dev/testing/fixtures/globe';

import { toMapboxCityClusterPayloads } from '@/domain/map/page/clusterItems';

import { selectGlobeCountryBalancedCities, selectGlobeDisplayClusters } from './displayClusters';
import { selectMapClustersForLayer } from './layerClusters';

test('the globe shows each active metro once, adds cities without activity, and draws countries away from their cities', () => {
  const shown = selectGlobeDisplayClusters({
    cityClusters: ['nyc-new-jersey', 'brooklyn', 'austin'].map((key) => buildCity(key, { country: 'US' })),
  });
  const active = shown.filter(({ isCatalogCity }) => !isCatalogCity);
  expect(active.map(({ id }) => id)).toEqual(['disc_nyc-new-jersey', 'disc_austin', 'country_united-states']);
  expect(active[2]?.coordinates[1]).toBeLessThan(-90);
  expect(shown).toContainEqual(expect.objectContaining({ id: 'disc_miami', isCatalogCity: true }));
  expect(selectGlobeDisplayClusters({ cityClusters: [] })).toEqual([]);
});

test('every country gets a city before any country gets a second one', () => {
  const cities = Object.entries({ a: 'US', b: 'USA', c: 'MX', d: 'US' }).map(([key, country]) =>
    buildCity(key, { country }),
  );
  expect(selectGlobeCountryBalancedCities(cities, 3).map(({ name }) => name)).toEqual(['a', 'c', 'b']);
});

test('the city layer shows host cities, the home city and busy cities', () => {
  const clusters = [
    buildCity('miami'),
    buildCity('home'),
    buildCity('small'),
    buildCity('busy', { eventCount: 40 }),
  ];
  const shown = selectMapClustersForLayer({ layer: 'host_city_clusters', clusters, userHomeCityKey: 'home' });
  expect(shown.map(({ name }) => name)).toEqual(['busy', 'miami', 'home']);
});

test('a neighbourhood has its own name, and not its city’s', () => {
  const place = { cityKey: 'mexico-city', venue: buildEvent().venue };
  const events = ['polanco', 'roma-norte', undefined].map((key) =>
    buildEvent({ ...place, neighborhoodKey: key }),
  );
  const areas = selectMapClustersForLayer({ layer: 'neighborhood_clusters', clusters: [], events });
  const drawn = toMapboxCityClusterPayloads(areas, {}).map(({ shortCityName }) => shortCityName);
  expect(drawn).toEqual(['Polanco', 'Roma Norte', 'Mexico City']);
});
