import { buildFix, deviceLocation, placeDeviceAt, resetDeviceLocation } from '@dev/testing/deviceLocation';
import { setSignedInUser } from '@dev/testing/session';

import { delay } from '@/core/async/timeout';
import { resolveLocationFirstCityContext } from '@/domain/geography/location/locationFirstCity';
import type { DiscoveryContextInput } from '@/domain/geography/scope/activeDiscoveryContext';
import { buildCanonicalDiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import {
  mergeDiscoveryWithOptionalDeviceUpgrade,
  resolveDiscoveryContextSnapshot,
} from '@/domain/geography/scope/discoverySnapshot';

import { useDiscoveryContextStore } from './useDiscoveryContextStore';

const MIAMI = { latitude: 25.77, longitude: -80.19 };
const TRIP = {
  isActive: true,
  city: 'Toronto',
  cityKey: 'toronto',
  startDate: '2030-03-08',
  endDate: '2030-03-10',
};
const store = useDiscoveryContextStore.getState;

function locate(input: DiscoveryContextInput, coordinates = MIAMI) {
  const locationContext = resolveLocationFirstCityContext({
    permission: 'granted',
    coordinates,
    discoveryInput: {},
  });
  return buildCanonicalDiscoveryLocation(
    mergeDiscoveryWithOptionalDeviceUpgrade({
      discovery: resolveDiscoveryContextSnapshot(input),
      locationContext,
    }),
    0,
  );
}

afterEach(() => {
  store().reset();
  resetDeviceLocation();
});

test.each<[DiscoveryContextInput, string, string]>([
  [{}, 'miami', 'device'],
  [{ homeCityKey: 'boston' }, 'boston', 'profile'],
  [{ homeCityKey: 'boston', explorationCityKey: 'dallas' }, 'dallas', 'user'],
  [{ explorationCityKey: 'dallas', travelMode: TRIP, referenceDate: '2030-03-10' }, 'toronto', 'user'],
  [{ homeCityKey: 'boston', travelMode: TRIP, referenceDate: '2030-03-11' }, 'boston', 'profile'],
])('a device in Miami with %j browses %s', (input, backendCityKey, source) => {
  expect(locate(input)).toMatchObject({ backendCityKey, location: { source } });
});

test('moving within a city keeps the revision, and changing city increases it', () => {
  const commits = [
    locate({}),
    locate({}, { latitude: 25.8, longitude: -80.2 }),
    locate({ homeCityKey: 'boston' }),
  ];
  expect(commits.map((next) => store().commit(next).revision)).toEqual([1, 1, 2]);
});

test('an exploration city is restored only for the member who chose it', async () => {
  async function switchTo(owner: string) {
    store().reset();
    setSignedInUser(owner);
    await store().hydrateExploration(owner);
    return store().explorationCityKey;
  }

  await switchTo('ana');
  expect([store().setExplorationCity('ana', 'dallas'), store().setExplorationCity('ben', 'boston')]).toEqual([
    true,
    false,
  ]);
  await delay(0);
  expect([await switchTo('ben'), await switchTo('ana')]).toEqual([null, 'dallas']);
});

test('callers share one position check, and a reset discards its result', async () => {
  placeDeviceAt(MIAMI);
  deviceLocation.requestFix = jest.fn(async () => {
    store().reset();
    return buildFix(MIAMI);
  });

  await Promise.all([store().refreshPhysical(), store().refreshPhysical()]);
  expect(deviceLocation.requestFix).toHaveBeenCalledTimes(1);
  expect(store()).toMatchObject({ physicalCoordinates: null, physicalHydrated: false });
});
