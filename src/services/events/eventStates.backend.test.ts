import { randomUUID } from 'node:crypto';

import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';

import type { Tables, TablesInsert } from '@/core/backend/database.generated';
import { isEventAttendanceOpen, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchMapEntitiesInBbox } from '@/services/discovery/places/mapBox';
import { fetchPastEventsForEntity, fetchUpcomingEventsForEntity } from '@/services/entities/entityEvents';
import { fetchPublicUserProfile } from '@/services/profile/publicProfileRead';
import { searchWatchEventsByQuery } from '@/services/search/eventSearch';

type Row = Tables<'watch_events'>;
/** "ahead" and "over" are listed to everyone; "guests" may still take part, but no list has it. */
type Standing = 'ahead' | 'over' | 'guests' | 'closed';

const CITY = 'brooklyn';
const BOX = { south: 40.6, north: 40.8, west: -74, east: -73.9 };
const AT = { lat: 40.7, lng: -73.95 };
const TOMORROW = { starts_at: hoursFromNow(24), ends_at: hoursFromNow(27) };

const STATES: [title: string, columns: Partial<TablesInsert<'watch_events'>>, Standing][] = [
  ['Tomorrow', TOMORROW, 'ahead'],
  ['Moved', { ...TOMORROW, status: 'rescheduled' }, 'ahead'],
  ['Full', { ...TOMORROW, status: 'full' }, 'ahead'],
  ['On since morning', { starts_at: hoursFromNow(-9), ends_at: hoursFromNow(2) }, 'ahead'],
  ['On without an end', { starts_at: hoursFromNow(-3) }, 'ahead'],
  ['Over without an end', { starts_at: hoursFromNow(-5) }, 'over'],
  ['Over', { starts_at: hoursFromNow(-3), ends_at: hoursFromNow(-1) }, 'over'],
  ['Declared over', { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(3), status: 'completed' }, 'over'],
  ['Postponed', { ...TOMORROW, status: 'postponed' }, 'closed'],
  ['Cancelled', { ...TOMORROW, status: 'cancelled' }, 'closed'],
  ['Hidden', { ...TOMORROW, status: 'hidden' }, 'closed'],
  ['Removed', { ...TOMORROW, status: 'removed' }, 'closed'],
  ['Private', { ...TOMORROW, visibility: 'private' }, 'guests'],
  ['Changed', { ...TOMORROW, review_status: 'needs_review', awaits_change_review: true }, 'guests'],
  ['Copy', { ...TOMORROW, dedupe_status: 'merged' }, 'guests'],
];

const titled = (...standings: Standing[]) =>
  STATES.flatMap(([title, , standing]) => (standings.includes(standing) ? title : [])).sort();

const app = setUpApp();
const { backend } = app;
let rows: Row[];
let hostId: string;
const artistId = randomUUID();

beforeAll(async () => {
  const host = await backend.createMember();
  hostId = host.id;
  await host.client.from('profiles').upsert({ id: hostId, display_name: 'Harbour crew' }).throwOnError();
  const service = backend.service();
  await service
    .from('public_entities')
    .insert({ id: artistId, entity_type: 'artist', name: 'Luna' })
    .throwOnError();
  for (const [title, columns] of STATES) {
    const event = { title: `Harbour ${title}`, city_key: CITY, created_by: hostId, ...AT, ...columns };
    const { data } = await service.from('watch_events').insert(event).select('id').single().throwOnError();
    await service
      .from('event_entities')
      .insert({ event_id: data.id, public_entity_id: artistId, role: 'artist' })
      .throwOnError();
  }
  rows = (await service.from('watch_events').select().throwOnError()).data;
});

const withoutPrefix = (events: { title: string }[]) =>
  events.map(({ title }) => title.replace('Harbour ', '')).sort();

test('the database and the app agree on which events are open', async () => {
  const open = await backend.sql<{ title: string }>(
    'select title from watch_events e where private.is_event_open(e)',
  );
  const openInApp = rows.filter((row) =>
    isEventAttendanceOpen(
      resolveEventLifecycle({
        startTime: row.starts_at,
        endTime: row.ends_at,
        status: row.status,
        deletedAt: row.deleted_at,
      }),
    ),
  );
  expect(withoutPrefix(open)).toEqual(titled('ahead', 'guests'));
  expect(withoutPrefix(openInApp)).toEqual(titled('ahead', 'guests'));
});

const PLACES: Record<string, [shows: Standing, read: () => Promise<{ title: string }[]>]> = {
  'city feed': [
    'ahead',
    async () => (await fetchPublicWatchEventsForDiscovery({ cityKey: CITY, limit: 50 })).events,
  ],
  map: ['ahead', async () => (await fetchMapEntitiesInBbox({ bbox: BOX, zoom: 14 }))?.events ?? []],
  search: [
    'ahead',
    async () => (await searchWatchEventsByQuery({ searchTerm: 'Harbour', cityKey: CITY, limit: 50 })).events,
  ],
  'artist, coming': ['ahead', () => fetchUpcomingEventsForEntity(artistId)],
  'artist, past': ['over', () => fetchPastEventsForEntity(artistId)],
  profile: [
    'ahead',
    async () => {
      const profile = await fetchPublicUserProfile(hostId);
      return profile.ok ? profile.data.createdEvents : [];
    },
  ],
};

test.each(Object.entries(PLACES))('%s shows the right events', async (_place, [standing, read]) => {
  expect(withoutPrefix(await read())).toEqual(titled(standing));
});
