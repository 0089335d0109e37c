import { act, renderHook, waitFor } from '@testing-library/react-native';

import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { useMyRsvpsStore } from '@/stores/events/useMyRsvpsStore';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useEventsFeedView } from './useEventsFeedView';

jest.mock('expo-router', () => {
  const router = { push: jest.fn() };
  return { useRouter: () => router, useFocusEffect: jest.fn() };
});

const app = setUpApp();

function chooseCity(cityKey: string) {
  useOnboardingStore.setState(({ state }) => ({
    hydrated: true,
    state: { ...state, cityKey, cityName: undefined, locationSource: 'manual' },
  }));
}

// Cards are memoized by their event and by the shared actions, so a card re-renders only if these change.
test('no event is listed twice, a save re-renders only one card, and loading another page moves no card', async () => {
  await app.backend.sql(`
    insert into watch_events (title, city_key, starts_at, lat, lng)
    select case n % 10 when 0 then 'Brazil' else 'Miami' end || ' night ' || n, 'miami',
      now() + n * interval '1 hour', 25.77, -80.19
    from generate_series(1, 230) as n`);
  const member = await app.signInNewMember();
  await app.backend.sql(
    `insert into user_follows (user_id, subject_type, subject_key, display_name) values ($1, 'team', 'BR', 'Brazil')`,
    [member.id],
  );
  chooseCity('miami');
  useProfileStore.setState({ isLoading: true, profile: null });
  const { result, unmount } = renderHook(() => useEventsFeedView(true));
  const cards = () => {
    const { forYouRail, followRail, rows } = result.current.content;
    return [...forYouRail, ...followRail, ...rows.flatMap((row) => (row.kind === 'event' ? row.event : []))];
  };
  // The rail's space is reserved while its events may still change. Otherwise, the rail would move the rows below while
  // the member is scrolling.
  await waitFor(() => expect(result.current.status).toBe('events'));
  expect(result.current.content).toMatchObject({ isForYouAwaited: true });
  expect(result.current.content.forYouRail).not.toHaveLength(0);
  act(() => useProfileStore.setState({ isLoading: false }));
  await waitFor(() => {
    expect(result.current.content).toMatchObject({ isForYouAwaited: false, isFollowAwaited: false });
    expect(result.current.content.followRail).not.toHaveLength(0);
  });

  const before = cards();
  const sortedIds = (events: readonly { id: string }[]) => events.map(({ id }) => id).sort();
  expect(sortedIds(before)).toEqual(sortedIds(result.current.feed.events));

  const { toggleBookmark } = result.current.feed;
  const savedId = before[20]?.id ?? '';
  act(() => toggleBookmark(savedId));
  await waitFor(async () => expect(await app.backend.sql('select from event_saves')).toHaveLength(1));
  expect(cards().filter((event, index) => event !== before[index])).toMatchObject([
    { id: savedId, isBookmarked: true },
  ]);
  expect(result.current.feed.toggleBookmark).toBe(toggleBookmark);

  await act(() => result.current.feed.loadMore());
  expect(cards().length).toBeGreaterThan(before.length);
  expect(
    cards()
      .slice(0, before.length)
      .map(({ id }) => id),
  ).toEqual(before.map(({ id }) => id));
  unmount();
});

test('the for-you rail prefers the category of recent RSVPs, and omits events with an RSVP of the member', async () => {
  const member = await app.signInNewMember();
  await app.backend.sql(
    `with events as (
       insert into watch_events (title, event_category, city_key, starts_at, lat, lng)
       select category || ' ' || n, category, 'toronto', now() + interval '20 days' + n * interval '1 minute', 43.65, -79.38
       from unnest(array['food', 'music', 'nightlife']) as category, generate_series(1, 10) as n
       returning id, event_category)
     insert into user_activity_log (user_id, activity_type, entity_type, entity_id, created_at)
     select $1, 'rsvp_going', 'event', id, now() - interval '1 hour' from events where event_category = 'food'`,
    [member.id],
  );
  await app.backend.sql(
    `insert into event_rsvps (event_id, user_id, status)
     select id, $1, 'maybe' from watch_events where title in ('food 1', 'food 2')`,
    [member.id],
  );
  chooseCity('toronto');
  // The rail waits only briefly for the member's RSVPs, so delay the events until the RSVPs are loaded.
  device.interceptNextRequest('get_events_for_city', async (send) => {
    await eventually(() => expect(useMyRsvpsStore.getState().hydrated).toBe(true));
    return send();
  });
  const { result, unmount } = renderHook(() => useEventsFeedView(true));
  const categories = () => result.current.content.forYouRail.map(({ category }) => category);
  await waitFor(() => expect(categories().slice(0, 5)).toEqual(Array(5).fill('food')));
  const titles = result.current.content.forYouRail.map(({ title }) => title);
  expect(titles).not.toEqual(expect.arrayContaining([expect.stringMatching(/^food [12]$/)]));
  unmount();
});

test('the only event of a city is in the rail at the top, and the rail never takes more than half of a few events', async () => {
  const addEvents = (count: number, cityKey: string) =>
    app.backend.sql(
      `insert into watch_events (title, city_key, starts_at, lat, lng)
       select 'Night ' || n, $2, now() + n * interval '1 hour', 40.44, -79.99 from generate_series(1, $1::integer) as n`,
      [count, cityKey],
    );
  await Promise.all([addEvents(1, 'pittsburgh'), addEvents(5, 'cleveland')]);
  for (const [cityKey, inRail, inList] of [
    ['pittsburgh', 1, 0],
    ['cleveland', 3, 2],
  ] as const) {
    chooseCity(cityKey);
    const { result, unmount } = renderHook(() => useEventsFeedView(true));
    await waitFor(() => expect(result.current.status).toBe('events'));
    const { forYouRail, rows } = result.current.content;
    const listed = rows.flatMap((row) => (row.kind === 'event' ? row.event : []));
    expect([forYouRail.length, listed.length]).toEqual([inRail, inList]);
    expect(new Set([...forYouRail, ...listed].map(({ id }) => id)).size).toBe(inRail + inList);
    unmount();
  }
});

test('if the first load gets no response, the feed is loaded again without showing an error', async () => {
  await app.backend.sql(
    `insert into watch_events (title, city_key, starts_at, lat, lng)
     values ('Jazz', 'chicago', now() + interval '1 hour', 41.88, -87.63)`,
  );
  chooseCity('chicago');
  device.loseReplies('get_events_for_city', 2);
  const statuses = new Set<string>();
  const { result, unmount } = renderHook(() => {
    const view = useEventsFeedView(true);
    statuses.add(view.status);
    return view;
  });
  await waitFor(() => expect(result.current.status).not.toBe('skeleton'));
  expect([...statuses]).toEqual(['skeleton', 'events']);
  unmount();
});
