import { buildEventRow, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import type { JsonObject } from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';
import { mapPublicWatchEventRowsToEventsWithStats, mapPublicWatchEventRowToEvent } from './mapEventRows';

const nowMs = FIXTURE_NOW.getTime();
const map = (columns: WatchEventRow) => mapPublicWatchEventRowToEvent(buildEventRow(columns), { nowMs });

const FULL_ROW = {
  title: 'A NIGHT OF JAZZ - PALCO PLATA',
  starts_at: '2026-06-11T15:00:00Z',
  source_name: 'Ticketmaster Discovery API',
  vibe_tags: ['chill'],
  listed_capacity: 80,
  going_count: 3,
  watch_event_counts: { going_count: '12' },
  pulse_score: 41.6,
  watch_place_id: 'place',
  matches: [{ team_a_id: 'mex', team_a: { id: 'mex', fifa_code: 'MEX' } }],
  watch_places: {
    lat: 40.7,
    lng: -74,
    venue_type: 'Sports Bar',
    watch_place_affiliations: [{ scene_id: 'doubtful', confidence_score: '0.4' }, { scene_id: 'scene' }],
  },
  source_payload: {
    watch_event_status: 'cancelled',
    localness_score: 0.8,
    ticketmasterEvent: { sales: {}, offers: [{}], images: [{ url: 'http://s1.ticketm.net/a.jpg' }] },
  },
};

test('an event combines the columns, the related rows and the payload of its row', () => {
  const event = map(FULL_ROW);

  expect(event).toMatchObject({
    title: 'A Night of Jazz',
    status: 'live_now',
    tags: ['chill', 'music'],
    image: 'https://s1.ticketm.net/a.jpg',
    venue: { id: 'place', type: 'bar', location: { coordinates: [40.7, -74], country: 'US' } },
    goingCount: 12,
    pulseScore: 42,
    trustBadge: 'community_event',
    localnessScore: 0.8,
    eventScaleBucket: 'small_local',
    sceneIds: ['scene'],
    teamIds: ['mex'],
    teamCodes: ['MEX'],
    sourcePayload: { watch_event_status: 'published', event_category: 'music', visibility: 'public' },
  });
  expect(event?.sourcePayload?.ticketmasterEvent).toEqual({
    images: [{ url: 'https://s1.ticketm.net/a.jpg', fallback: false }],
  });
});

test('an event without a venue has an empty venue name, and no placeholder', () => {
  expect(map({ venue_name: null, city_name: 'Austin' })?.venue).toMatchObject({
    name: '',
    location: { city: 'Austin' },
  });
});

test('an event has the tag "free" if its host entered free entry as the cost', () => {
  const tagsFor = (eventCost: string) => map({ source_payload: { eventCost } })?.tags;
  expect(tagsFor('Free entry')).toContain('free');
  expect(tagsFor('Free until 10, then $15')).not.toContain('free');
});

test('a host cannot improve the rank of their event through its payload', () => {
  const event = map({ created_by: 'ana', source_payload: { localness_score: 1 } });
  expect(event).toMatchObject({ localnessScore: undefined });
});

test('valid rows of a page become events, and the reasons for rejecting the others are counted', () => {
  const rows = [
    { id: 'swapped', lat: -73.99, lng: 40.73 },
    { id: 'city-centre', lat: '40.7' },
    { status: 'draft' },
    { audience_tags: ['private'] },
    { title: 'Next' },
    { title: 'Abono VIP 2026' },
    { id: '  ' },
    { lat: null, city_key: 'atlantis' },
    { lat: 0.00005, lng: 0 },
    { lat: 95 },
    { starts_at: ' ' },
    { title: null },
  ].map(buildEventRow);

  const { events, rejections, rejected } = mapPublicWatchEventRowsToEventsWithStats(rows, { nowMs });

  expect(events.map(({ id }) => id)).toEqual(['swapped', 'city-centre']);
  expect(events[0]?.venue.location.coordinates).toEqual([40.73, -73.99]);
  expect(rejected).toBe(10);
  expect(rejections).toEqual({
    not_public_browse: 2,
    safety_rejected: 1,
    entity_ineligible: 1,
    missing_id: 1,
    missing_coordinates: 1,
    invalid_coordinates: 2,
    missing_start: 1,
    unclassified: 1,
  });
});

test('no value in any column or payload key makes the mapper throw', () => {
  const keysRead = new Set<string>();
  const spyOn = (target: JsonObject) =>
    new Proxy(target, {
      get(record, key) {
        keysRead.add(String(key));
        return record[String(key)];
      },
    });
  const row = buildEventRow({ ...FULL_ROW, source_payload: spyOn(FULL_ROW.source_payload) });
  mapPublicWatchEventRowToEvent(spyOn(row), { nowMs });

  for (const key of keysRead) {
    for (const value of [null, NaN, true, 'constructor', [null, 7], { toString: null }]) {
      const odd = { [key]: value };
      expect(() => [
        map({ ...FULL_ROW, ...odd }),
        map({ source_payload: odd, watch_places: odd }),
      ]).not.toThrow();
    }
  }
});
