/*
 * Runs the discovery reads against a seeded database, from the city feed and the cached foundation
 * to the map and nearby places. The rows are inserted once and shared by the tests, so their
 * expected counts all derive from the same seed. The discovery cache is emptied before each test,
 * while the last test adds a curated list of its own.
 */
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { addDaysToDayKey, getCalendarDayKey } from '@/core/time/calendarDays';
import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { runGlobalSearch } from '@/domain/search/globalSearch';
import { buildEntityFollowSuggestionsFromEvents } from '@/domain/social/suggestions/eventSuggestions';

import {
  getDiscoveryFoundation,
  invalidateDiscoveryFoundation,
  peekDiscoveryFoundation,
} from '../discoveryFoundation';
import { fetchMapEntitiesInBbox } from '../places/mapBox';
import { fetchNearbyWatchPlacesForDiscovery } from '../places/nearbyPlaces';
import { fetchPublicWatchEventsForDiscovery } from './cityFeed';

const app = setUpApp();
const { backend } = app;

const NEW_YORK = {
  cityKey: 'nyc-new-jersey',
  displayName: 'New York',
  timezone: 'America/New_York',
  revision: 1,
};
/**
 * Contains the point 40.7, -73.95 that the New York rows share. Miami, at 25.77, and the suburb,
 * at 43.9, lie outside.
 */
const BOX = { south: 40.5, north: 41.2, west: -74.3, east: -73.6 };
/**
 * Searches the whole serialized request, so part of a procedure's name is enough to find it.
 */
const requestsTo = (name: string) =>
  device.requests.filter((request) => JSON.stringify(request).includes(name));

// Titles that begin with "Listed" mark the events that New York should show: 228 generated ones,
// the festival and the one far ahead, 230 in all. The generated ones alternate between two city
// keys of the metro area. The festival began three days ago but is still running, while the ended
// show began five hours ago and has no end time. Each hidden show breaks a single rule, such as
// being a draft, private, or at a suspended venue, so that one missing filter is enough to reveal
// it.
beforeAll(async () => {
  await backend.sql(`
    insert into watch_places
      (name, venue_type, place_category, city_key, lat, lng, submission_status, general_venue_review_status) values
      ('Open Door', 'bar', null, 'brooklyn', 40.7, -73.95, 'active', null),
      ('Shut Door', 'bar', null, 'brooklyn', 40.7, -73.95, 'suspended', null),
      ('New Door', 'bar', null, 'brooklyn', 40.7, -73.95, 'active', 'pending'),
      ('Refused Door', 'bar', 'rooftop', 'brooklyn', 40.7, -73.95, 'active', 'rejected');
    -- Up to ten events start at the same time, so that only the id can order them.
    insert into watch_events (title, city_key, starts_at, lat, lng)
      select 'Listed night ' || n, (array['nyc-new-jersey', 'brooklyn'])[n % 2 + 1],
        now() + (n / 10 + 1) * interval '1 hour', 40.7, -73.95 from generate_series(1, 228) n;
    insert into watch_events (title, city_key, starts_at, ends_at, is_festival_hub, lat, lng) values
      ('Listed festival', 'brooklyn', now() - interval '3 days', now() + interval '1 day', true, 40.7, -73.95),
      ('Listed far ahead', 'brooklyn', now() + interval '40 days', null, false, 40.7, -73.95),
      ('Ended show', 'brooklyn', now() - interval '5 hours', null, false, 40.7, -73.95),
      ('Miami show', 'miami', now() + interval '1 hour', null, false, 25.77, -80.19),
      ('Suburb show', 'oshawa', now() + interval '1 hour', null, false, 43.9, -78.86);
    update watch_events set watch_place_id = (select id from watch_places where name = 'Refused Door')
      where title = 'Listed far ahead';
    with artists as (
      insert into public_entities (entity_type, name) values ('artist', 'Ada'), ('artist', 'Bo'), ('artist', 'Cy') returning id, name
    )
    insert into event_entities (event_id, public_entity_id, role, billing_order)
      select e.id, artists.id, 'artist', case name when 'Bo' then 2 when 'Cy' then 1 end
      from artists, watch_events e where e.title = 'Listed festival';
    insert into watch_events (title, status, visibility, review_status, watch_place_id, city_key, starts_at, lat, lng)
      select 'Hidden show', *, 'brooklyn', now(), 40.7, -73.95 from (values
        ('draft', 'public', 'approved', null), ('cancelled', 'public', 'approved', null),
        ('deleted', 'public', 'approved', null), ('published', 'private', 'approved', null),
        ('published', 'public', 'needs_review', null),
        ('published', 'public', 'approved', (select id from watch_places where name = 'Shut Door'))) as hidden;`);
});

// The cache outlives a single test, so without this an earlier result could answer a later read
// and spoil the request counts.
beforeEach(invalidateDiscoveryFoundation);

test('a guest loads a metro’s pages through the database procedure, without repeated, missing or hidden rows', async () => {
  const pages = await Promise.all(
    [0, 100, 200].map((offset) =>
      fetchPublicWatchEventsForDiscovery({ cityKey: 'nyc-new-jersey', limit: 250, offset }),
    ),
  );
  const titles = pages.flatMap(({ events }) => events.map(({ title }) => title));

  // Each call asks for 250 rows but gets at most 100, which is why the offsets are 100 apart. The
  // last page holds the remaining 30 of the 230 events.
  expect(pages.map(({ sync }) => sync?.rawDbRows)).toEqual([100, 100, 30]);
  // The titles of the listed events are all different, so 230 distinct ones mean that no event is
  // missing. The three pages also add up to 230 rows, which leaves no room for a repeat.
  expect(new Set(titles).size).toBe(230);
  expect(titles.filter((title) => !title.startsWith('Listed'))).toEqual([]);
  expect(device.requests).toHaveLength(3);
  // Together with the total of three requests, this shows that no page needed a second query.
  expect(requestsTo('get_events_for_city_keys_experience_v1')).toHaveLength(3);
});

// The query with a city and the one without take different paths through the feed. The billing
// order is Cy 1, Bo 2, and Ada has none, so an artist without a number must come last.
test('the artists of an event are in billing order, whichever query reads them', async () => {
  // The ids are created by the database, so the expected order is read by name and then compared
  // as ids.
  const artists = await backend.sql<{ id: string }>(
    `select id from public_entities where name in ('Ada', 'Bo', 'Cy') order by array_position('{Cy,Bo,Ada}', name)`,
  );
  const creditsOf = async (query: { cityKey?: string }) => {
    const { events } = await fetchPublicWatchEventsForDiscovery({ ...query, limit: 250 });
    return events.find(({ title }) => title === 'Listed festival')?.creditedArtistIds;
  };
  const ids = artists.map(({ id }) => id);
  expect([await creditsOf({ cityKey: 'brooklyn' }), await creditsOf({})]).toEqual([ids, ids]);
});

test('a trip weeks ahead finds the events on its dates, with the types of their venues', async () => {
  // The event starts 40 days after the seeding. A day on either side in the request leaves room
  // for a clock change or a midnight that passes in between.
  const day = addDaysToDayKey(getCalendarDayKey(Date.now(), NEW_YORK.timezone), 40);
  const { events } = await getDiscoveryFoundation({
    location: NEW_YORK,
    startDate: addDaysToDayKey(day, -1),
    endDate: addDaysToDayKey(day, 1),
  });
  // The venue is seeded as a bar with the category rooftop, so this also checks that the category
  // wins over the venue type. The other New York events start within a day or are already running,
  // far outside these dates.
  expect(events.map(({ title, venue }) => [title, venue.type])).toEqual([['Listed far ahead', 'rooftop']]);

  // Staff refused this venue, so a search and the suggestions to follow show only its event.
  const { results } = runGlobalSearch({ events, query: 'Refused Door' });
  // The search text is the venue's own name, so the venue would appear as a result of its own if
  // it were allowed to.
  expect(results.map(({ type }) => type)).toEqual(['event']);
  const taste = { discoveryWeights: buildUserDiscoveryWeights(), viewerTeamCodes: new Set<string>() };
  const suggestions = buildEntityFollowSuggestionsFromEvents(events, new Set(), taste);
  expect(suggestions.map(({ entityKind }) => entityKind)).toEqual(['event']);
});

test('the home feed and the map use one query, and only a successful result is cached', async () => {
  app.goOffline();
  // Being offline must come back as a loadError in the value. If the read threw instead, the test
  // would stop here.
  const offline = await getDiscoveryFoundation({ location: NEW_YORK });
  expect(offline).toMatchObject({
    events: [],
    loadError: expect.stringContaining('discovery_rpc_unavailable'),
  });
  // The failed result wasn't kept, so there is nothing to peek at, and the read after going online
  // has to use the network.
  expect(peekDiscoveryFoundation({ location: NEW_YORK })).toBeNull();

  app.goOnline();
  // Forgets the offline attempt, so that the count below covers just the two reads that follow.
  device.requests = [];
  // The two requests start together and differ only in consumer and revision, neither of which may
  // split the cache key.
  const [home, map] = await Promise.all([
    getDiscoveryFoundation({ location: NEW_YORK, consumer: 'home' }),
    getDiscoveryFoundation({ location: { ...NEW_YORK, revision: 2 }, consumer: 'map' }),
  ]);
  // The map shares the data of the home feed but keeps its own revision, 2.
  expect([home.events.length, map.events.length, map.locationRevision]).toEqual([100, 100, 2]);
  expect(requestsTo('get_events_for_city')).toHaveLength(1);
  // Compares the array by identity: the memory cache hands back the very array that the read
  // returned, not an equal copy.
  expect(peekDiscoveryFoundation({ location: NEW_YORK })?.events).toBe(home.events);
});

test('queries by map area, by grid cell and without a city return the same kinds of events as the city feed', async () => {
  const geo = await getDiscoveryFoundation({
    location: NEW_YORK,
    queryMode: 'geo',
    lat: 40.7,
    lng: -74,
    bbox: BOX,
  });
  // Unlike the city procedure's pages, this answer isn't cut at 100: all 230 listed events come
  // back at once, including the one 40 days ahead.
  expect([geo.events.length, geo.geoPlaceSource]).toEqual([230, 'rpc']);

  const near = await fetchMapEntitiesInBbox({ bbox: BOX, zoom: 12, limit: 50 });
  // The totals count what lies in the box, not what was returned: the limit of 50 cuts the 230
  // events but not the single place. Of the four venues only Open Door counts, since the others
  // are suspended, pending or rejected.
  expect(near).toMatchObject({
    totals: { places: 1, events: 230 },
    truncated: { places: false, events: true },
  });
  expect(near?.events).toHaveLength(50);
  const places = await fetchNearbyWatchPlacesForDiscovery({ lat: 40.7, lng: -74, bbox: BOX });
  expect(places.map(({ name }) => name)).toEqual(['Open Door']);

  // The job runs after the seeding and before the zoomed-out read, which answers with counts per
  // grid cell instead of single rows.
  await backend.runJob('count-world');
  const far = await fetchMapEntitiesInBbox({
    bbox: { south: 20, north: 42, west: -120, east: -60 },
    zoom: 3,
  });
  // The wide box holds New York with 230 events and one place, and Miami with one event. The
  // suburb at 43.9 lies north of its edge at 42.
  expect(far?.clusters.map((cell) => [cell.event_count, cell.place_count])).toEqual([
    [230, 1],
    [1, 0],
  ]);

  // Without a city, the Miami show and the suburb show join the 230 listed events.
  expect((await fetchPublicWatchEventsForDiscovery({ limit: 250 })).events).toHaveLength(232);
});

test('an empty city shows its curated events, and only on the first page', async () => {
  // The exact key has no events of its own, which makes the city page empty, while the curated
  // lists are looked up by the city key miami.
  const query = { cityKey: 'miami', exactCityKeys: ['miami-beach'], limit: 100 };
  // There is no curated list yet, so the recovery finds nothing and the empty result stands.
  expect(await fetchPublicWatchEventsForDiscovery(query)).toMatchObject({
    sourceStatus: 'empty',
    sync: { rawDbRows: 0 },
  });

  // The list also names an event of another city and the hidden shows. Being on a curated list
  // must not make them appear in Miami.
  await backend.sql(`
    with curator as (insert into public_entities (entity_type, name) values ('organization', 'Editors') returning id),
      list as (insert into curated_lists (title, city_key, published_at, curator_entity_id)
        select 'Picks', 'miami', now(), id from curator returning id)
    insert into curated_list_items (list_id, event_id)
    select list.id, e.id from list, watch_events e where e.title in ('Miami show', 'Suburb show', 'Hidden show')`);
  expect(await fetchPublicWatchEventsForDiscovery(query)).toMatchObject({
    events: [{ title: 'Miami show' }],
    debugReason: 'curated_event_recovery',
  });
  // An empty later page just means that the feed has ended. Recovering there would show the
  // curated events again.
  expect((await fetchPublicWatchEventsForDiscovery({ ...query, offset: 100 })).events).toEqual([]);
});
