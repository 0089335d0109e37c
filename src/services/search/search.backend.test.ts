import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { getSupabase } from '@/core/backend/client';
import {
  fetchGlobalCityMapPoints,
  fetchHostCityGlobeMetrics,
  loadGlobalCountryRollups,
} from '@/services/discovery/globalInventory';
import { fetchActiveWatchPlaces } from '@/services/discovery/places/nearbyPlaces';

import { searchCandidatePlacesByQuery, searchScenesByQuery } from './entitySearch';
import { buildWatchEventsTextSearchOrFilter, searchWatchEventsByQuery } from './eventSearch';
import { searchWatchPlacesByQuery } from './placeNameSearch';
import { searchPlacesByTypeQuery } from './placeTypeSearch';
import { searchRankedDiscoveryByQuery } from './rankedSearch';

const app = setUpApp();

const NAMES = [
  'Club 50% Off',
  'Club 500',
  'Club a,b) Room',
  'Club "Q" Room',
  "Club O'Neil",
  'Club back\\slash',
];
const inMiami = (searchTerm: string) => ({ searchTerm, cityKey: 'miami', limit: 24 });

beforeAll(async () => {
  for (const table of ['organizers', 'scenes', 'candidate_places']) {
    await app.backend.sql(`insert into ${table} (name, city_key) select unnest($1::text[]), 'miami'`, [
      NAMES,
    ]);
  }
  await app.backend.sql(
    `with places as (
       insert into watch_places (name, city_key, venue_type, lat, lng)
       select unnest($1::text[]), 'miami', 'bar', 25.77, -80.19 returning id, name)
     insert into watch_events (title, watch_place_id, starts_at) select name, id, now() + interval '1 day' from places`,
    [NAMES],
  );
  await app.backend.sql(`
    insert into watch_places (name, city_key, venue_type, lat, lng, is_active, general_venue_review_status) values
      ('Club 50% Off Closed', 'miami', 'bar', 25.77, -80.19, false, null),
      ('Club 50% Off Refused', 'miami', 'bar', 25.77, -80.19, true, 'rejected');
    insert into watch_events (title, city_key, visibility, starts_at, lat, lng)
      values ('Club 50% Secret', 'miami', 'private', now(), 25.77, -80.19)`);
});

async function searchEverywhere(term: string): Promise<string[][]> {
  const query = inMiami(term);
  const events = await searchWatchEventsByQuery(query);
  const ranked = await searchRankedDiscoveryByQuery(query);
  const table = await getSupabase()
    .from('public_event_cards')
    .select('name:title')
    .or(buildWatchEventsTextSearchOrFilter(term));
  expect([events.failed, ranked.partial, table.error]).toEqual([false, false, null]);

  const others = await Promise.all(
    [searchWatchPlacesByQuery, searchScenesByQuery, searchCandidatePlacesByQuery].map((search) =>
      search(query),
    ),
  );
  return [
    events.events.map(({ title }) => title),
    ...[ranked.watchPlaces, ranked.organizers, table.data ?? [], ...others].map((hits) =>
      hits.map(({ name }) => String(name)),
    ),
  ];
}

test.each([
  ['50% Off', 'Club 50% Off'],
  ['a,b) Room', 'Club a,b) Room'],
  ['"Q" Room', 'Club "Q" Room'],
  ["O'Neil", "Club O'Neil"],
  ['back\\slash', 'Club back\\slash'],
])('a search for %s is taken literally, and finds only public items', async (term, name) => {
  expect(await searchEverywhere(term)).toEqual(Array.from({ length: 7 }, () => [name]));
});

test('an asterisk causes no error and is not a wildcard', async () => {
  expect((await searchEverywhere('C*m')).flat()).toEqual([]);
  await searchEverywhere('*');
});

test.each([
  ['tacos', 'Casa Lupe', 'restaurant', 'cuisine:tacos'],
  ['irish pub', 'The Irish Rover', 'pub', 'irish'],
])('"%s" finds places of that kind', async (searchTerm, name, type, tag) => {
  await app.backend.sql(
    `insert into watch_places (name, city_key, venue_type, feature_tags) values ($1, 'toronto', $2, array[$3])`,
    [name, type, tag],
  );
  expect(await searchPlacesByTypeQuery({ searchTerm, cityKey: 'toronto' })).toMatchObject([{ name }]);
});

test('a search also finds an untagged event whose title is in another language', async () => {
  await app.backend.sql(
    `insert into watch_events (title, city_key, starts_at) values ('Noche de comedia', 'toronto', now() + interval '1 day')`,
  );
  const { events } = await searchWatchEventsByQuery({
    searchTerm: 'comedy',
    originalQuery: 'comedy tomorrow',
    cityKey: 'toronto',
    limit: 5,
  });
  expect(events.map(({ title }) => title)).toEqual(['Noche de comedia']);
});

test('if no event matches the whole search, events about the same subject are found, on any day', async () => {
  await app.backend.sql(
    `insert into watch_events (title, city_key, starts_at) values ('Wood-Fired Pizza', 'toronto', now() + interval '20 days')`,
  );
  const find = (searchTerm: string, originalQuery: string) =>
    searchWatchEventsByQuery({ searchTerm, originalQuery, cityKey: 'toronto', limit: 5 });
  const pizza = { events: [{ title: 'Wood-Fired Pizza' }] };
  expect(await find('pizza', 'pizza')).toMatchObject({ ...pizza, isOnlyClose: false });
  expect(await find('pizza neapolitan', 'neapolitan pizza')).toMatchObject({ ...pizza, isOnlyClose: true });
  expect(await find('pizza', 'pizza tonight')).toMatchObject({ ...pizza, isOnlyClose: true });
});

test('a search that cannot reach the backend reports this', async () => {
  app.goOffline();
  expect(await searchWatchEventsByQuery(inMiami('club'))).toMatchObject({ failed: true });
  expect(await searchRankedDiscoveryByQuery(inMiami('club'))).toMatchObject({
    partial: true,
    usedRpc: false,
  });
});

const countCities = () => app.backend.runJob('count-world');

test('the numbers on the globe and in the city list include only public items', async () => {
  await countCities();
  const miami = (await fetchGlobalCityMapPoints()).find(({ cityKey }) => cityKey === 'miami');
  expect(miami).toMatchObject({ watchSpotsCount: 6, eventsCount: 6 });
  expect((await loadGlobalCountryRollups())[0]).toMatchObject({
    countryCode: 'US',
    eventCount: 6,
    watchSpotCount: 6,
  });

  const places = await fetchActiveWatchPlaces({
    cityKey: 'miami',
    limit: 90,
    includeApprovedGeneralVenues: true,
  });
  expect(places.map((place) => place.city_rank)).toEqual([1, 2, 3, 4, 5, 6]);
});

test('a city’s number of places includes places with an older key of the city, and only cities with such places need another request', async () => {
  await app.backend.sql(
    `insert into watch_places (name, city_key, venue_type, lat, lng)
     values ('Union Cellar', 'kansas-city-mo-us', 'bar', 39.1, -94.58)`,
  );
  await countCities();
  const metrics = await fetchHostCityGlobeMetrics();
  expect(metrics.get('kansas-city')).toMatchObject({ spotCount: 1 });
  expect(metrics.get('boston')).toMatchObject({ spotCount: 0 });
  expect(device.countRequests('/launch_ranked_watch_places')).toBe(1);
});
