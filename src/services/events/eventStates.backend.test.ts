import { randomUUID } from 'node:crypto';

import type { Member } from '@dev/backend/testing/backendKit';
import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow } from '@dev/testing/fixtures/backendEvents';

import type { Tables, TablesInsert } from '@/core/backend/database.generated';
import { bucketCreateTabEvents } from '@/domain/create/createTabEvents';
import { buildMyPlans } from '@/domain/event-detail/plans/myPlans';
import { isEventAttendanceOpen, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { groupOwnEvents } from '@/domain/profile/content/ownEvents';
import { isPulseCardInactive } from '@/domain/pulse/cards/cardLiveState';
import { fetchMyManagedEventsLite } from '@/services/create/managedEventReads';
import { fetchCuratedListItems } from '@/services/curated/curatedListItems';
import { fetchPublicWatchEventsForDiscovery } from '@/services/discovery/events/cityFeed';
import { fetchPublicMetroSportsEventsForDiscovery } from '@/services/discovery/events/metroSports';
import { fetchMapEntitiesInBbox } from '@/services/discovery/places/mapBox';
import { fetchPastEventsForEntity, fetchUpcomingEventsForEntity } from '@/services/entities/entityEvents';
import { fetchMyPlansSnapshot } from '@/services/event-detail/myPlansSnapshot';
import { fetchGuestHub } from '@/services/event-room/guestHub';
import { loadFollowingEvents } from '@/services/following/followingReads';
import { fetchUserProfileEventsBundle } from '@/services/profile/profileEventsBundle';
import { fetchPublicUserProfile } from '@/services/profile/publicProfileRead';
import { fetchPulseEventCards } from '@/services/pulse/cards/cardReads';
import { searchWatchEventsByQuery } from '@/services/search/eventSearch';
import { fetchLinkedWatchPartiesForSportsGame } from '@/services/sports/sportsGames';

import { findChangedEvents } from './changedEvents';

/**
 * For whom an event is listed:
 * - "ahead": for everyone
 * - "over": for everyone, but only among past events
 * - "guests": only for its guests and hosts
 * - "off": also only for its guests and hosts, because it was postponed or cancelled
 * - "gone": at most for its host, because it was hidden or removed
 */
type Standing = 'ahead' | 'over' | 'guests' | 'off' | 'gone';
type Titled = { title?: string | null };

const CITY = 'brooklyn';
const BOX = { south: 40.6, north: 40.8, west: -74, east: -73.9 };
const TOMORROW = { starts_at: hoursFromNow(24), ends_at: hoursFromNow(27) };
const YESTERDAY = { starts_at: hoursFromNow(-30), ends_at: hoursFromNow(-26) };

const STATES: [title: string, columns: Partial<TablesInsert<'watch_events'>>, Standing][] = [
  ['Tomorrow', TOMORROW, 'ahead'],
  ['Moved', { ...TOMORROW, status: 'rescheduled' }, 'ahead'],
  ['Full', { ...TOMORROW, status: 'full' }, 'ahead'],
  ['On since morning', { starts_at: hoursFromNow(-9), ends_at: hoursFromNow(2) }, 'ahead'],
  ['On without an end', { starts_at: hoursFromNow(-3) }, 'ahead'],
  ['Over without an end', { starts_at: hoursFromNow(-5) }, 'over'],
  ['Over', YESTERDAY, 'over'],
  ['Declared over', { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(3), status: 'completed' }, 'over'],
  ['Postponed', { ...TOMORROW, status: 'postponed' }, 'off'],
  ['Cancelled', { ...TOMORROW, status: 'cancelled' }, 'off'],
  ['Hidden', { ...TOMORROW, status: 'hidden' }, 'gone'],
  ['Removed', { ...TOMORROW, status: 'removed' }, 'gone'],
  ['Private', { ...TOMORROW, visibility: 'private' }, 'guests'],
  ['Changed', { ...TOMORROW, review_status: 'needs_review', awaits_change_review: true }, 'guests'],
];

const titled = (...standings: Standing[]) =>
  STATES.flatMap(([title, , standing]) => (standings.includes(standing) ? title : [])).sort();
const titlesOf = (events: readonly Titled[]) =>
  events.map(({ title }) => String(title).replace('Harbour ', '')).sort();

const app = setUpApp();
const { backend } = app;
const artistId = randomUUID();
const listId = randomUUID();
const gameId = randomUUID();
let rows: Tables<'watch_events'>[];
let host: Member;
let guest: Member;

beforeAll(async () => {
  [host, guest] = await Promise.all([backend.createMember(), backend.createMember()]);
  await host.client.from('profiles').upsert({ id: host.id, display_name: 'Harbour crew' }).throwOnError();
  const service = backend.service();
  const place = { lat: 40.7, lng: -73.95, city_key: CITY };
  const events = STATES.map(([title, columns]) => ({
    title: `Harbour ${title}`,
    created_by: host.id,
    event_category: 'watch_party',
    ...place,
    ...columns,
  }));
  for (const event of events) await service.from('watch_events').insert(event).throwOnError();

  await backend.sql(`insert into public_entities (id, entity_type, name) values ($1, 'artist', 'Luna')`, [
    artistId,
  ]);
  await backend.sql(
    `insert into curated_lists (id, curator_entity_id, title, city_key, published_at) values ($1, $2, 'By the water', $3, now())`,
    [listId, artistId, CITY],
  );
  await backend.sql(
    `with league as (insert into sports_leagues values ('harbour', 'Harbour League', 'football') returning key),
      team as (insert into sports_teams (league_key, name) select key, unnest('{Gulls, Terns}'::text[]) from league returning id),
      ids as (select array_agg(id) as team from team)
     insert into sports_games (id, league_key, home_team_id, away_team_id, starts_at)
     select $1, key, team[1], team[2], now() + interval '1 day' from league, ids`,
    [gameId],
  );
  await backend.sql(
    `insert into event_entities (event_id, public_entity_id, role) select id, $1, 'artist' from watch_events`,
    [artistId],
  );
  await backend.sql(
    `insert into curated_list_items (list_id, event_id, position) select $1, id, 1 from watch_events`,
    [listId],
  );
  await backend.sql(
    `insert into sports_game_activity_links (sports_game_id, activity_id, activity_type)
     select $1, id, 'watch_event' from watch_events`,
    [gameId],
  );
  await backend.sql(
    `insert into event_rsvps (event_id, user_id, status) select id, $1, 'going' from watch_events`,
    [guest.id],
  );
  rows = (await service.from('watch_events').select().throwOnError()).data;
});

test('the database and the app agree on which events people can still attend', async () => {
  const open = await backend.sql<Titled>('select title from watch_events e where private.is_event_open(e)');
  const openInApp = rows.filter(({ starts_at: startTime, ends_at: endTime, status }) =>
    isEventAttendanceOpen(resolveEventLifecycle({ startTime, endTime, status })),
  );
  expect(titlesOf(open)).toEqual(titled('ahead', 'guests'));
  expect(titlesOf(openInApp)).toEqual(titled('ahead', 'guests'));
});

const EVERYONES: Record<string, () => Promise<readonly Titled[]>> = {
  home: async () => (await fetchPublicWatchEventsForDiscovery({ cityKey: CITY, limit: 50 })).events,
  map: async () => (await fetchMapEntitiesInBbox({ bbox: BOX, zoom: 14 }))?.events ?? [],
  search: async () =>
    (await searchWatchEventsByQuery({ searchTerm: 'Harbour', cityKey: CITY, limit: 50 })).events,
  Pulse: async () =>
    (await fetchPulseEventCards({ cityKey: CITY })).items.filter((card) => !isPulseCardInactive(card)),
  'a team or season': async () => (await fetchPublicMetroSportsEventsForDiscovery({ cityKey: CITY })).events,
  'a game': async () => {
    const parties = await fetchLinkedWatchPartiesForSportsGame(gameId);
    return parties.ok ? parties.data : [];
  },
  'a venue, artist or organizer': () => fetchUpcomingEventsForEntity(artistId),
  'a curated list': async () => {
    const items = await fetchCuratedListItems(listId);
    return items.ok ? items.data : [];
  },
  'a profile': async () => {
    const profile = await fetchPublicUserProfile(host.id);
    return profile.ok ? profile.data.createdEvents : [];
  },
};

test.each(Object.entries(EVERYONES))(
  '%s shows everyone only current and upcoming events',
  async (_, read) => {
    expect(titlesOf(await read())).toEqual(titled('ahead'));
  },
);

test('a list on screen removes all events that aren’t listed for everyone', async () => {
  const found = await findChangedEvents(rows);
  expect(titlesOf(rows.filter(({ id }) => found?.unlistedIds.includes(id)))).toEqual(
    titled('over', 'guests', 'off', 'gone'),
  );
});

test('the count on a curated list is the number of events that the list shows', async () => {
  const [list] = await backend.sql<{ count: number }>('select private.count_shown_items($1) as count', [
    listId,
  ]);
  expect(list?.count).toBe(titled('ahead').length);
});

test('an artist’s past events are those that have ended', async () => {
  expect(titlesOf(await fetchPastEventsForEntity(artistId))).toEqual(titled('over'));
});

test('private events that a guest attends are listed in the guest’s plans, but not in Following', async () => {
  await app.signIn(guest);
  const follow = { subjectType: 'user', subjectKey: host.id, displayName: 'Harbour crew' } as const;
  const following = await loadFollowingEvents(
    {
      viewerUserId: guest.id,
      cityKey: CITY,
      cityName: 'Brooklyn',
      isTravel: false,
      followedSubjects: [follow],
    },
    {},
  );
  expect(titlesOf(following.events)).toEqual(titled('ahead'));

  const snapshot = await fetchMyPlansSnapshot(guest.id, new AbortController().signal);
  if (!snapshot.ok) throw new Error(snapshot.error.message);
  const plans = buildMyPlans(guest.id, snapshot.data, new Date().toISOString());
  const planned = (group: string) =>
    titlesOf(plans.flatMap((plan) => (plan.group === group ? plan.event : [])));
  expect(planned('upcoming')).toEqual([...titled('ahead', 'guests'), 'Postponed'].sort());
  expect([planned('past'), planned('cancelled')]).toEqual([titled('over'), ['Cancelled']]);

  const hubs = await Promise.all(rows.map(({ id }) => fetchGuestHub(id)));
  const answerable = hubs.flatMap((hub) => (hub.ok && hub.data.takesAnswers ? hub.data : []));
  expect(titlesOf(answerable)).toEqual(titled('ahead', 'guests'));

  const profile = await fetchUserProfileEventsBundle(guest.id);
  if (!profile.ok) throw new Error(profile.error.message);
  expect(titlesOf(groupOwnEvents(profile.data).upcoming)).toEqual(titled('ahead', 'guests'));
});

test('a host’s studio lists all their events except hidden ones, and their own profile also omits past and removed ones', async () => {
  await app.signIn(host);
  const managed = await fetchMyManagedEventsLite();
  if (!managed.ok) throw new Error(managed.error.message);
  const { upcoming, past } = bucketCreateTabEvents(managed.data);
  expect(titlesOf(upcoming)).toEqual([...titled('ahead', 'guests'), 'Postponed'].sort());
  expect(titlesOf(past)).toEqual([...titled('over'), 'Cancelled', 'Removed'].sort());

  const profile = await fetchUserProfileEventsBundle(host.id);
  if (!profile.ok) throw new Error(profile.error.message);
  const { created } = groupOwnEvents(profile.data);
  expect(titlesOf(created)).toEqual([...titled('ahead', 'guests'), 'Postponed', 'Cancelled'].sort());
  const dates = created.map(({ date }) => date);
  expect(dates).toEqual([...dates].sort());
});
