/*
 * Checks that shared cities survive the trip from names to a link and back to clusters, and that a
 * link reveals no more than its mode allows. The builder and the parser both run for real, so
 * renaming a query parameter on one side alone breaks the first test.
 */
import { buildCity } from '@dev/testing/fixtures/globe';

import { resolveSharedGlobeDestinationFromUrl } from '@/domain/globe/sharedGlobeLinks';

import {
  filterSharedGlobeCities,
  pickGlobeShareCities,
  resolveMyScenesCityNames,
  resolveSharedGlobeCityKeys,
} from './shareCities';
import { buildGlobeShareEntity } from './shareEntity';

const member = { username: 'maya', userId: 'u1', displayName: 'Maya' };

test('a shared link opens the globe with the shared cities', () => {
  const { canonicalUrl } = buildGlobeShareEntity({ mode: 'tonight', cityNames: ['Miami', 'Toronto'] });
  const { collection } = resolveSharedGlobeDestinationFromUrl(canonicalUrl) ?? {};
  expect(collection).toMatchObject({ cityKeys: ['miami', 'toronto'], tonight: true });

  // The result keeps the order of the clusters, not that of the keys: Toronto comes first although
  // the link lists Miami first.
  const clusters = ['toronto', 'austin', 'miami'].map((key) => buildCity(key));
  expect(filterSharedGlobeCities(clusters, [], collection?.cityKeys)).toEqual([clusters[0], clusters[2]]);
  expect(filterSharedGlobeCities(clusters, [' MIAMI '])).toEqual([clusters[2]]);
});

test('a shared link contains the member’s name only if they share their own scenes', () => {
  const share = (mode: Parameters<typeof buildGlobeShareEntity>[0]['mode']) =>
    buildGlobeShareEntity({ mode, cityNames: ['Miami'], ...member });
  expect(share('my_scenes')).toMatchObject({
    title: "Maya's Scenes",
    canonicalUrl: expect.stringContaining('/u/maya/scenes?'),
  });
  // Serialising whole entities covers ids, titles and descriptions as well as the link.
  expect(JSON.stringify([share('city'), share('tonight'), share('public_cities')])).not.toMatch(/maya|u1/i);
});

test('a shared link contains no city keys if one of its city names is ambiguous', () => {
  // Both clusters are named Twin but have different keys, so the name has no single key, and
  // Toronto is dropped along with it.
  const twins = ['miami', 'austin'].map((key) => buildCity(key, { name: 'Twin' }));
  expect(resolveSharedGlobeCityKeys(['Toronto', 'Twin'], twins)).toEqual([]);
});

test('a member’s scenes begin with their preferred cities, and a share of tonight begins with a city where it is evening', () => {
  expect(
    resolveMyScenesCityNames({ preferredCityNames: [' miami ', ''], globeCityNames: ['Miami', 'Toronto'] }),
  ).toEqual(['miami', 'Toronto']);
  // At 21:00 UTC it is 17:00 in Miami but 14:00 in Seattle, so Miami goes ahead in spite of
  // Seattle's 50 events.
  const cities = [buildCity('seattle', { eventCount: 50 }), buildCity('miami')];
  expect(
    pickGlobeShareCities(cities, { preferTonight: true, now: new Date('2026-06-01T21:00:00Z') }),
  ).toEqual(['miami', 'seattle']);
});
