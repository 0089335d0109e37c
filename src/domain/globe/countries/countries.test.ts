/*
 * Checks where cities and countries are placed on the globe, how far the map zooms for a country,
 * and which teams get a marker of their own.
 */
import type { CityCluster } from '@/domain/map/clusters/mapClusters';

import { injectMatchdayGlobeCountryAnchors } from './countryAnchors';
import { selectTopCitiesForCountryFromRollups } from './countryCities';
import { resolveCountryDrillMapRegion } from './countryDrill';

/**
 * The latitude of 32 differs from Miami's 26, so the rounded results show whether a position came
 * from the cluster or from the known centre.
 */
const cluster = (id: string, name: string): CityCluster => ({
  id,
  name,
  coordinates: [32, -81],
  eventCount: 1,
  dominantCategory: 'community',
});
const city = (cityKey: string, eventCount: number) => ({
  cityKey,
  cityName: cityKey,
  eventCount,
  watchSpotCount: 0,
  pulseScore: null,
});

it('places a top city at its known centre or at its cluster’s position, and leaves out a city without either', () => {
  const rollup = {
    ...city('', 0),
    countryCode: 'US',
    countryName: 'United States',
    liveCount: 0,
    centroidLat: 39,
    centroidLng: -98,
    topCities: [city('smallville', 2), city('nowhere', 9), city('miami', 5)],
  };
  // The city 'nowhere' has the most events, 9, but neither a centre nor a cluster, so it is left
  // out. Miami with 5 then goes before Smallville with 2.
  const cities = selectTopCitiesForCountryFromRollups(
    [rollup],
    'USA',
    [cluster('disc_smallville', 'Smallville')],
    [],
  );
  expect(cities.map(({ id, coordinates }) => [id, Math.round(coordinates[0])])).toEqual([
    ['disc_miami', 26],
    ['disc_smallville', 32],
  ]);
});

it('zooms to a country’s cities, or else to the country’s centre', () => {
  const drill = (countryName: string, cityClusters: CityCluster[] = []) =>
    resolveCountryDrillMapRegion({ countryName, cityClusters, countryCentroid: [0, 0] });
  expect(drill('USA', [cluster('disc_smallville', 'Smallville')])?.latitudeDelta).toBeCloseTo(1.1475);
  // This is the latitude of the England row in the anchor table, which has no row for the United
  // Kingdom itself.
  expect(drill('uk')).toMatchObject({ latitude: 52.3555, latitudeDelta: 11.25 });
  // The centroid of [0, 0] that is passed in doesn't count as a position, so an unknown country
  // gives no region.
  expect(drill('Atlantis')).toBeNull();
});

it('adds one marker for England beside the United Kingdom, and none for the USA or a country that has a marker', () => {
  const shown = [cluster('country_gb', 'United Kingdom'), cluster('country_br', 'Brazil')];
  // Both spellings of England's code lead to one marker. The USA is a live market, Brazil is
  // already shown, and 'ZZ' and null lead to no anchor.
  const clusters = injectMatchdayGlobeCountryAnchors(shown, ['usa', 'ENG', 'eng', 'BR', 'ZZ', null]);
  expect(clusters.slice(2).map(({ id }) => id)).toEqual(['country_md_gb-eng']);
});
