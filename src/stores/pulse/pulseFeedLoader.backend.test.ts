/*
 * Runs the feed loader against a backend with sample data, and checks what happens when loads,
 * refreshes, lost connections and backend changes overlap. The state is read from the loader's own
 * store, as a screen would see it.
 */
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { buildUserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { createPulseFeedLoader, type PulseFeedRequest } from './pulseFeedLoader';

const app = setUpApp({ sampleData: true });

const MIAMI: PulseFeedRequest = {
  scope: 'miami',
  audience: 'miami',
  cityKey: 'miami',
  cityName: 'Miami',
  liveCityKey: 'miami',
  userId: null,
  followedUserIds: [],
  weights: buildUserDiscoveryWeights(),
  area: {},
};

it('skips the cache if a load replaces a running refresh', async () => {
  const loader = createPulseFeedLoader();
  await loader.load(MIAMI);
  app.goOffline();
  // The load replaces the refresh before it finishes and inherits its duty to bypass the cache.
  // Offline, that shows as a stale fallback; a plain cache hit would have hidden it.
  await Promise.all([loader.refresh(), loader.load(MIAMI)]);
  expect(loader.store.getState()).toMatchObject({ isStaleFallback: true, isRefreshing: false });

  app.goOnline();
  await loader.load(MIAMI);
  expect(loader.store.getState()).toMatchObject({ isStaleFallback: false, error: null });
});

it('lets a load finish even if the backend’s data changes meanwhile', async () => {
  const loader = createPulseFeedLoader();
  const loading = loader.load(MIAMI);
  // The load is still under way, so this only marks it as outdated.
  loader.update();
  await loading;
  // `isLoading` is true again because the follow-up load starts right after the first one settles.
  expect(loader.store.getState()).toMatchObject({ hasSettledInitialSources: true, isLoading: true });
  await loader.refresh();
});

it('shows a city without waiting for its newest counts', async () => {
  const loader = createPulseFeedLoader();
  let shown = 0;
  // Runs when the counts are requested, so it records how many cards are already on screen at that
  // moment.
  device.interceptNextRequest('/watch_event_counts', (send) => {
    shown = loader.store.getState().cards.length;
    return send();
  });
  await loader.load(MIAMI);
  expect(shown).toBeGreaterThan(0);
});

it('updates the number of people going after somebody has sent an RSVP', async () => {
  const loader = createPulseFeedLoader();
  await loader.load(MIAMI);
  const [card] = loader.store.getState().cards;
  const member = await app.backend.createMember();
  const answer = { event_id: card?.eventId ?? '', user_id: member.id, status: 'going' };
  await member.client.from('event_rsvps').insert(answer).throwOnError();

  loader.update();
  // `update` returns nothing to await, so the count is polled. Without a card the sum is NaN,
  // which a missing count can't match, so an empty feed can't pass.
  await eventually(() =>
    expect(loader.store.getState().cards[0]?.goingCount).toBe((card?.goingCount ?? NaN) + 1),
  );
});
