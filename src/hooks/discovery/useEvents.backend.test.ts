import { act, renderHook, waitFor } from '@testing-library/react-native';
import type * as React from 'react';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { addDaysToDayKey, getCalendarDayKey } from '@/core/time/calendarDays';
import { DAY_MS, MINUTE_MS } from '@/core/time/durations';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';
import { announceEventChange } from '@/services/create/eventChange';
import { invalidateDiscoveryFoundation } from '@/services/discovery/discoveryFoundation';
import { prefetchHomeFeed } from '@/stores/discovery/prefetchHomeFeed';
import { submitPulseRsvp } from '@/stores/events/pulseRsvp';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useEvents } from './useEvents';

jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual<typeof React>('react');
  return {
    useRouter: () => ({ push: jest.fn() }),
    useFocusEffect: (effect: React.EffectCallback) => useEffect(effect, [effect]),
  };
});

const app = setUpApp();

function chooseCity(cityKey: string) {
  useOnboardingStore.setState(({ state }) => ({
    hydrated: true,
    onboarded: true,
    state: { ...state, cityKey, cityName: undefined, locationSource: 'manual' },
  }));
}

function renderFeed() {
  const { result, unmount } = renderHook(() => useEvents());
  const settled = () => waitFor(() => expect(result.current.hasLoadedInitialData).toBe(true));
  return { result, unmount, settled };
}

beforeAll(async () => {
  await app.backend.sql(`
    insert into watch_events (title, city_key, starts_at, lat, lng)
    select city || ' night ' || n, city, now() + n * interval '1 hour', lat, lng
    from (values ('miami', 230, 25.77, -80.19), ('toronto', 5, 43.65, -79.38)) as cities (city, total, lat, lng),
      generate_series(1, total) as n`);
});

beforeEach(() => {
  device.storage.clear();
  useProfileStore.setState({ profile: null });
  invalidateDiscoveryFoundation();
  chooseCity('miami');
});

test('new pages do not move the shown events, and a failed refresh keeps the feed until the connection is back', async () => {
  const { result, unmount, settled } = renderFeed();
  await settled();
  const firstPage = result.current.events;

  await act(() => Promise.all([result.current.loadMore(), result.current.loadMore()]));
  expect(result.current.events).toHaveLength(200);
  await act(() => result.current.loadMore());
  expect(new Set(result.current.events.map(({ id }) => id)).size).toBe(230);
  expect(result.current.events.slice(0, 100)).toEqual(firstPage);
  expect(result.current.hasMore).toBe(false);

  app.goOffline();
  await act(() => result.current.refresh());
  expect(result.current.events.length).toBeGreaterThanOrEqual(100);
  expect(result.current).toMatchObject({
    showFallbackBanner: true,
    fallbackBannerCopy: "Couldn't refresh events. Try again.",
  });
  expect(device.storage.get('lumaroo:seen_discovery_events:v1:anon|miami')).toContain(firstPage[0]?.id);

  act(app.goOnline);
  await waitFor(() => expect(result.current).toMatchObject({ showFallbackBanner: false, hasMore: true }));
  await act(() => result.current.loadMore());
  await act(() => result.current.loadMore());
  expect(result.current.events).toHaveLength(230);
  unmount();
});

test('an event that the viewer just published appears in the list that is on screen', async () => {
  chooseCity('toronto');
  const { result, unmount, settled } = renderFeed();
  await settled();
  const [event] = await app.backend.sql<{ id: string }>(
    `insert into watch_events (title, city_key, starts_at, lat, lng)
     values ('Fresh', 'toronto', now() + interval '1 hour', 43.65, -79.38) returning id`,
  );
  const titles = () => result.current.events.map(({ title }) => title);
  expect(titles()).not.toContain('Fresh');

  act(() => announceEventChange(event?.id ?? '', 'toronto'));
  await waitFor(() => expect(titles()).toContain('Fresh'));
  await app.backend.sql('delete from watch_events where id = $1', [event?.id]);
  unmount();
});

test('offline without a cache, the feed shows an error, not an empty city, until the connection is back', async () => {
  app.goOffline();
  const { result, unmount, settled } = renderFeed();
  await settled();
  expect(result.current).toMatchObject({
    events: [],
    loadError: expect.stringContaining('discovery_rpc_unavailable'),
  });

  act(app.goOnline);
  await waitFor(() => expect([result.current.events.length, result.current.loadError]).toEqual([100, null]));
  unmount();
});

test('events that the member has seen rank lower after a refresh, and after a restart', async () => {
  const feed = renderFeed();
  await feed.settled();
  const firstTen = ({ result }: typeof feed) => result.current.events.slice(0, 10).map(({ id }) => id);
  const seen = firstTen(feed);
  feed.result.current.markEventsSeen(seen);
  await act(() => feed.result.current.refresh());
  expect(firstTen(feed).filter((id) => seen.includes(id))).toEqual([]);
  feed.unmount();

  const next = renderFeed();
  await next.settled();
  expect(firstTen(next).filter((id) => seen.includes(id))).toEqual([]);
  next.unmount();
});

test('the feed of an area shows the area’s own events first, and omits events across the state line that are not worth the trip', async () => {
  await app.backend.sql(`
    insert into watch_events (title, city_key, starts_at, lat, lng)
    select city || ' night', city, now() + interval '2 hours', lat, lng
    from (values ('brooklyn', 40.68, -73.94), ('bronx', 40.84, -73.86), ('hoboken', 40.74, -74.03)) as areas (city, lat, lng)`);
  chooseCity('brooklyn');
  const { result, unmount, settled } = renderFeed();
  const cities = () => result.current.events.map(({ cityKey }) => cityKey);
  await settled();
  expect(cities()).toEqual(['brooklyn', 'bronx']);

  act(() => chooseCity('hoboken'));
  await settled();
  expect([cities()[0], cities().length]).toEqual(['hoboken', 3]);
  unmount();
});

test('the events of a slow first load are still shown if a retry has failed in the meantime', async () => {
  // Without this procedure, the feed is loaded in several steps. Hold back one of them, so that the retry starts a load
  // of its own.
  device.interceptNextRequest('get_events_for_city', async () =>
    Response.json({ code: 'PGRST202', message: 'Could not find the function' }, { status: 404 }),
  );
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  device.interceptNextRequest('event_entities', (send) => released.then(send));
  const { result, unmount } = renderFeed();
  await waitFor(() => expect(device.interceptions).toEqual([]));

  app.goOffline();
  await act(() => result.current.refresh());
  expect(result.current.events).toEqual([]);

  // Don't announce the reconnection, because the feed would then reload.
  device.isOnline = true;
  release();
  await waitFor(() => expect([result.current.events.length, result.current.loadError]).toEqual([230, null]));
  unmount();
});

test('on a slow connection, the stored feed is shown first, and its events keep their order when the response arrives', async () => {
  const { result: before, unmount: leave, settled } = renderFeed();
  await settled();
  const shown = before.current.events.map(({ id }) => id);
  await waitFor(() => expect([...device.storage.keys()].join()).toContain('feed_cache_events:'));
  leave();
  invalidateDiscoveryFoundation();

  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  device.interceptNextRequest('get_events_for_city', (send) => released.then(send));
  const { result, unmount } = renderFeed();
  await waitFor(() => expect(result.current.events.map(({ id }) => id)).toEqual(shown));
  expect(result.current).toMatchObject({ isLoading: false, hasLoadedInitialData: false });

  release();
  await waitFor(() => expect(result.current.hasLoadedInitialData).toBe(true));
  expect(result.current.events.map(({ id }) => id)).toEqual(shown);
  unmount();
});

test('the feed is read again when the member returns to the app after half an hour', async () => {
  chooseCity('toronto');
  const { result, unmount, settled } = renderFeed();
  await settled();
  const ids = () => result.current.events.map(({ id }) => id);
  const [cancelledId] = ids();
  await app.backend.sql("update watch_events set status = 'cancelled' where id = $1", [cancelledId]);
  const leaveUntil = (time: number) => {
    act(() => device.setAppState('background'));
    jest.spyOn(Date, 'now').mockReturnValue(time);
    act(() => device.setAppState('active'));
  };

  const now = Date.now();
  leaveUntil(now + 10 * MINUTE_MS);
  expect(result.current.refreshNonce).toBe(0);
  leaveUntil(now + 40 * MINUTE_MS);
  await waitFor(() => expect(result.current.refreshNonce).toBe(1));
  expect(ids()).not.toContain(cancelledId);

  jest.restoreAllMocks();
  await app.backend.sql("update watch_events set status = 'published' where id = $1", [cancelledId]);
  unmount();
});

test('the first event of an empty city appears on the next return to the app', async () => {
  chooseCity('pittsburgh');
  const { result, unmount, settled } = renderFeed();
  await settled();
  expect(result.current.events).toEqual([]);

  await app.backend.sql(`
    insert into watch_events (title, city_key, starts_at, lat, lng)
    values ('First Night', 'pittsburgh', now() + interval '1 hour', 40.44, -79.99)`);
  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  await waitFor(() => expect(result.current.events).toMatchObject([{ title: 'First Night' }]));
  unmount();
});

test('the record of seen events survives a start in which the profile loads late', async () => {
  const { id } = await app.signInNewMember();
  const key = `lumaroo:seen_discovery_events:v1:${id}|miami`;
  const entries = [{ eventId: 'earlier', seenAt: Date.now() }];
  const record = JSON.stringify({ version: 1, scopeKey: `${id}|miami`, interestSignature: 'jazz', entries });
  device.storage.set(key, record);

  const { result, unmount, settled } = renderFeed();
  await settled();
  await act(() => result.current.refresh());
  expect(device.storage.get(key)).toBe(record);
  unmount();
});

test('a trip without events shows an empty feed and no error, even if the city has curated events on other days', async () => {
  await app.backend.sql(`
    with list as (insert into curated_lists (title, city_key, published_at) values ('Picks', 'toronto', now()) returning id)
    insert into curated_list_items (list_id, event_id) select list.id, e.id from list, watch_events e where e.city_key = 'toronto'`);
  const { id } = await app.signInNewMember();
  const startDate = addDaysToDayKey(getCalendarDayKey(Date.now(), 'UTC'), 60);
  const travelMode = {
    isActive: true,
    city: 'Toronto',
    cityKey: 'toronto',
    startDate,
    endDate: addDaysToDayKey(startDate, 2),
  };
  useProfileStore.setState({ profile: { ...buildEmptyProfileSkeleton(id), travelMode } });

  const { result, unmount, settled } = renderFeed();
  await settled();
  expect(result.current).toMatchObject({ anchor: { cityKey: 'toronto' }, events: [], loadError: null });
  expect(result.current.settledPresentation).not.toBe('error');
  unmount();
});

test('home uses the prefetched feed, and does not request it again', async () => {
  const { id } = await app.signInNewMember();
  useProfileStore.setState({ profile: buildEmptyProfileSkeleton(id) });
  await prefetchHomeFeed(id);
  await waitFor(() => expect([...device.storage.keys()].join()).toContain('feed_cache_events:'));

  const { result, unmount } = renderFeed();
  expect([result.current.events.length, result.current.hasLoadedInitialData]).toEqual([100, true]);
  expect(device.countRequests('get_events_for_city')).toBe(1);
  unmount();
});

test('after the city or the account changes during a load, the old events are not shown', async () => {
  await app.signInNewMember();
  const { result, unmount, settled } = renderFeed();
  await settled();

  const miamiRefresh = result.current.refresh;
  let lateLoad = Promise.resolve();
  act(() => {
    lateLoad = miamiRefresh();
    chooseCity('toronto');
  });
  expect(result.current).toMatchObject({ events: [], isLoading: true });
  await act(() => lateLoad);
  await settled();
  expect(result.current.events.map(({ cityKey }) => cityKey)).toEqual(Array(5).fill('toronto'));

  const savedId = result.current.events[0]?.id ?? '';
  act(() => result.current.toggleBookmark(savedId));
  expect(result.current.events.map(({ isBookmarked }) => Boolean(isBookmarked))).toEqual([
    true,
    false,
    false,
    false,
    false,
  ]);
  await waitFor(async () => expect(await app.backend.sql('select from event_saves')).toHaveLength(1));

  await act(() => Promise.all([result.current.refresh(), app.signOut()]));
  await settled();
  expect(result.current).toMatchObject({ refreshNonce: 0, events: { length: 5 } });
  expect(result.current.events.filter(({ isBookmarked }) => isBookmarked)).toEqual([]);
  unmount();
});

test('an event that its host moves keeps its place in the feed, and shows its new facts after a single request', async () => {
  chooseCity('toronto');
  const { result, unmount, settled } = renderFeed();
  await settled();
  const [first, moved, ...others] = result.current.events;
  await app.backend.sql(
    `update watch_events set title = 'Moved Indoors', venue_name = 'Harbour Hall', starts_at = now() + interval '3 days'
     where id = $1`,
    [moved?.id],
  );

  device.requests = [];
  device.setAppState('background');
  act(() => device.setAppState('active'));
  await waitFor(() => expect(result.current.events[1]?.title).toBe('Moved Indoors'));
  const [, shown, ...rest] = result.current.events;
  expect(shown).toMatchObject({ id: moved?.id, venue: { name: 'Harbour Hall' } });
  expect(Date.parse(shown?.startTime ?? '') - Date.now()).toBeGreaterThan(2 * DAY_MS);
  expect([result.current.events[0], ...rest]).toEqual([first, ...others]);
  expect(device.requests).toEqual(['POST /rest/v1/rpc/find_changed_events']);
  unmount();
});

test('events that were cancelled, made private or deleted elsewhere leave the feed after a single request', async () => {
  chooseCity('toronto');
  const { result, unmount, settled } = renderFeed();
  await settled();
  const shown = () => result.current.events.map(({ id }) => id);
  const [cancelled, hidden, deleted, ...others] = shown();
  await app.backend.sql(
    `with changed as (update watch_events set status = 'cancelled' where id = $1),
      closed as (update watch_events set visibility = 'private' where id = $2)
     update watch_events set deleted_at = now() where id = $3`,
    [cancelled, hidden, deleted],
  );

  device.requests = [];
  device.setAppState('background');
  act(() => device.setAppState('active'));
  await waitFor(() => expect(shown()).toEqual(others));
  expect(device.requests).toEqual(['POST /rest/v1/rpc/find_changed_events']);
  unmount();
  await app.backend.sql(
    `update watch_events set status = 'published', visibility = 'public', deleted_at = null where city_key = 'toronto'`,
  );
});

test('an RSVP is counted on the event’s card, which stays in place', async () => {
  await app.signInNewMember();
  chooseCity('toronto');
  const { result, unmount, settled } = renderFeed();
  await settled();
  const counts = () => result.current.events.map(({ id, goingCount }) => [id, goingCount]);
  const ids = result.current.events.map(({ id }) => id);
  const eventId = ids[2] ?? '';

  await act(() => submitPulseRsvp({ eventId, intent: 'going' }));
  await waitFor(() => expect(counts()).toEqual(ids.map((id) => [id, Number(id === eventId)])));
  unmount();
});
