import { buildEvent } from '@dev/testing/fixtures/events';

import { delay } from '@/core/async/timeout';

import {
  clearGlobalSearchQueryCache,
  type GlobalSearchNetworkRequest,
  type GlobalSearchProviders,
  resolveGlobalSearchNetworkBundle,
  resolveVisibleGlobalSearchNetworkSnapshot,
} from './networkBundle';

const REQUEST: GlobalSearchNetworkRequest = {
  query: 'copper club',
  cityKey: 'miami',
  localHitCount: 0,
  eventQuery: 'copper club',
  eventTimeFilter: 'none',
  viewerId: null,
  requestAuth: 'guest',
};
const never = () => new Promise<never>(() => {});

function buildProviders(overrides: Partial<GlobalSearchProviders> = {}) {
  return {
    isCancelled: () => false,
    searchRanked: jest.fn(async () => ({
      watchPlaces: [],
      organizers: [],
      artists: [],
      usedRpc: true,
      partial: false,
    })),
    searchEvents: jest.fn(async () => ({
      events: [buildEvent()],
      source: 'watch_events' as const,
      failed: false,
      partial: false,
    })),
    ...overrides,
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  clearGlobalSearchQueryCache();
});
afterEach(() => jest.useRealTimers());

async function resolve(providers: GlobalSearchProviders, request = REQUEST) {
  const bundle = resolveGlobalSearchNetworkBundle(request, providers);
  await jest.advanceTimersByTimeAsync(15_000);
  return bundle;
}

test('a complete result is reused for the same viewer, but not for another one', async () => {
  const providers = buildProviders();
  await resolve(providers);
  await resolve(providers);
  expect(providers.searchRanked).toHaveBeenCalledTimes(1);
  await resolve(providers, { ...REQUEST, viewerId: 'ana' });
  expect(providers.searchRanked).toHaveBeenCalledTimes(2);
});

test('a source that fails or hangs is reported and requested again, while the results of the other sources are used', async () => {
  const providers = buildProviders({ searchRanked: jest.fn(never), searchScenes: never });
  const bundle = await resolve(providers);
  expect(bundle).toMatchObject({
    events: [{ title: 'Jazz Night' }],
    failedSources: ['ranked_discovery', 'scenes'],
    primarySucceeded: true,
  });
  await resolve(providers);
  expect(providers.searchRanked).toHaveBeenCalledTimes(2);

  const refused = async () => Promise.reject(new Error('offline'));
  expect(await resolve(buildProviders({ searchRanked: refused, searchEvents: refused }))).toMatchObject({
    primarySucceeded: false,
  });
});

test('late results are delivered separately, with the final list of failed sources', async () => {
  const scene = { id: 'salsa', name: 'Salsa', cityName: null, avatarUrl: null };
  async function searchScenesThat(searchScenes: GlobalSearchProviders['searchScenes']) {
    const onLateAnswers = jest.fn();
    const bundle = resolveGlobalSearchNetworkBundle(REQUEST, buildProviders({ searchScenes }), onLateAnswers);
    await jest.advanceTimersByTimeAsync(2000);
    expect(await bundle).toMatchObject({ scenes: [], failedSources: ['scenes'], isIncomplete: true });
    await jest.advanceTimersByTimeAsync(15_000);
    return onLateAnswers.mock.lastCall;
  }
  expect(await searchScenesThat(never)).toMatchObject([{ failedSources: ['scenes'], isIncomplete: false }]);
  expect(await searchScenesThat(() => delay(3000).then(() => [scene]))).toMatchObject([
    { scenes: [scene], failedSources: [], isIncomplete: false },
  ]);
});

test('a blocked query does not search scenes or lists, and a cancelled one returns nothing', async () => {
  const searchScenes = jest.fn(async () => []);
  const providers = buildProviders({ searchScenes, searchCuratedLists: searchScenes });
  await resolve(providers, { ...REQUEST, policyBlocked: true });
  expect(searchScenes).not.toHaveBeenCalled();
  expect(await resolve(buildProviders({ isCancelled: () => true }))).toBeNull();
});

test("an earlier query's result is never shown", () => {
  const snapshot = { requestKey: 'salsa', bundle: null, failed: true };
  const search = { enabled: true, debouncedQuery: 'salsa', typedQuery: 'salsa ', activeKey: 'salsa' };
  expect(resolveVisibleGlobalSearchNetworkSnapshot(snapshot, search)).toBe(snapshot);
  expect(
    resolveVisibleGlobalSearchNetworkSnapshot(snapshot, { ...search, typedQuery: 'salsa b' }),
  ).toBeNull();
  expect(resolveVisibleGlobalSearchNetworkSnapshot(snapshot, { ...search, activeKey: 'jazz' })).toBeNull();
});
