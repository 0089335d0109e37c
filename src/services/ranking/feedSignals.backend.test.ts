import { setUpApp } from '@dev/testing/appBackend';

import { mapPublicWatchEventRowsToEvents } from '@/domain/events/mapping/mapEventRows';
import { type FeedRankOptions, rankEventsFeed } from '@/domain/ranking/feed/rankEventsFeed';
import { buildUserDiscoveryWeightsFromSources } from '@/domain/ranking/taste/userWeights';

import { loadFeedSignals } from './feedSignals';

const app = setUpApp({ sampleData: true });
const cityKey = 'nyc-new-jersey';
const fanOf = (id: string) =>
  buildUserDiscoveryWeightsFromSources({
    onboarding: { selectedInterests: [{ id, label: id, category: id }] },
  });

test('a feed is ranked by a seed, and by the member’s interests, follows and history', async () => {
  const { data } = await app.backend
    .guest()
    .from('watch_events')
    .select()
    .eq('city_key', cityKey)
    .throwOnError();
  const events = mapPublicWatchEventRowsToEvents(data);
  const now = new Date();
  const rank = (options?: Partial<FeedRankOptions>) =>
    rankEventsFeed(events, { weights: fanOf('music'), seed: 'a', now, ...options }).items.map(({ id }) => id);
  const order = rank();
  expect(new Set(order).size).toBe(events.length);
  expect(rank()).toEqual(order);
  expect(rank({ seed: 'b' })).not.toEqual(order);
  expect(
    rank({ weights: fanOf('sports') })
      .slice(0, 10)
      .filter((id) => order.slice(0, 10).includes(id)).length,
  ).toBeLessThan(7);
  expect(rank({ seenEventIds: new Set(order.slice(0, 1)) })[0]).not.toBe(order[0]);

  const member = await app.signInNewMember();
  const venueId =
    events.find(({ id, watchPlaceId }) => watchPlaceId && order.indexOf(id) > 20)?.watchPlaceId ?? '';
  const atVenue = events.filter(({ watchPlaceId }) => watchPlaceId === venueId).map(({ id }) => id);
  await member.client
    .from('user_follows')
    .insert({ user_id: member.id, subject_type: 'venue', subject_key: venueId })
    .throwOnError();
  await app.backend.sql('insert into event_saves (user_id, event_id) values ($1, $2)', [
    member.id,
    atVenue[0],
  ]);
  await app.backend.runJob('refresh-preference-profiles');

  const { follows, preferenceProfile, social } = await loadFeedSignals({ userId: member.id, cityKey });
  const positions = (ids: string[]) => atVenue.reduce((sum, id) => sum + ids.indexOf(id), 0);
  expect(positions(rank({ signals: { follows } }))).toBeLessThan(positions(order));
  expect(preferenceProfile?.venueScores).toEqual({ [venueId]: 1 });
  expect(social?.length).toBeGreaterThan(0);
});

test("a popular event in Miami Beach is a signal in Miami's feed, until the event is cancelled", async () => {
  await app.backend.sql(`
    with event as (
      insert into watch_events (title, city_key, starts_at, lat, lng)
      values ('Block party', 'miami-beach', now() + interval '1 day', 25.79, -80.13) returning id)
    insert into event_rsvps (user_id, event_id, status)
    select member.id, event.id, 'going' from event, (select id from profiles limit 10) as member`);
  await app.backend.runJob('refresh-social-signals');

  const { trending } = await loadFeedSignals({ cityKey: 'miami' });
  expect(trending?.map(({ topic }) => topic)).toContain('Block party');

  await app.backend.sql(`update watch_events set status = 'cancelled' where title = 'Block party'`);
  const left = await app.backend.guest().from('city_trending_signals').select().eq('topic', 'Block party');
  expect(left.data).toEqual([]);
});

test("a member can neither read others' preferences nor write signals", async () => {
  const { client } = await app.backend.createMember();
  expect((await client.from('user_preference_profiles').select()).data).toEqual([]);
  expect(
    (await client.from('event_social_signals').update({ signal_score: 1 }).gt('signal_score', 0)).error?.code,
  ).toBe('42501');
});
