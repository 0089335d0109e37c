/*
 * Checks which city `getActiveDiscoveryContext` chooses. The first test covers the order of the
 * sources; the two tables cover matching a typed place to a supported city, for trips and for the
 * profile's home. The cases that expect null guard against towns that merely share a name with a
 * supported city.
 */
import { getActiveDiscoveryContext } from './activeDiscoveryContext';

/**
 * The reference date below lies between these two dates, so the trip counts as under way.
 */
const trip = { isActive: true, startDate: '2026-06-10', endDate: '2026-06-14' };
const referenceDate = '2026-06-11';

// Each input extends the one before it, so every expected city has to win over all the weaker
// sources that are also present.
it('uses the first that exists: the trip’s city, the explored city, the city picked by hand, the home city, another onboarding city, the default city', () => {
  const onboarding = { onboardingCityKey: 'toronto', profileCityAuthoritative: true, referenceDate };
  const home = { ...onboarding, homeCityKey: 'boston' };
  const picked = { ...home, manualCitySelected: true };
  const exploring = { ...picked, explorationCityKey: 'seattle' };
  const travelling = { ...exploring, travelMode: { ...trip, city: 'Miami', cityKey: 'miami' } };

  expect(
    [travelling, exploring, picked, home, onboarding, {}].map(
      (input) => getActiveDiscoveryContext(input).backendCityKey,
    ),
  ).toEqual(['miami', 'seattle', 'toronto', 'boston', 'toronto', 'nyc-new-jersey']);
});

// The backend doesn't store a trip's `destinationSource`, so these trips have none.
it.each([
  [{ city: 'Paris', state: 'TX', cityKey: 'paris-tx-us', lat: 33.66, lng: -95.56 }, null],
  [{ city: 'Portland', state: 'ME' }, null],
  [{ city: 'Portland', state: 'Maine' }, null],
  [{ city: 'Portland', state: 'or' }, 'portland'],
  [{ city: 'Portland', state: 'Oregon' }, 'portland'],
  [{ city: 'Paris', state: 'FR' }, 'paris'],
  [{ city: 'Hoboken', state: 'NJ' }, 'hoboken'],
])('finds that a trip to %j is in the supported city %p', (place, backendCityKey) => {
  expect(getActiveDiscoveryContext({ travelMode: { ...trip, ...place }, referenceDate })).toMatchObject({
    source: 'travel_mode',
    backendCityKey,
  });
});

it.each([
  [{ homeCity: 'Portland', homeState: 'ME', homeCountry: 'US' }, null],
  [{ homeCity: 'Paris', homeState: 'TX', homeCountry: 'US' }, null],
  [{ homeCity: 'Birmingham', homeCountry: 'GB' }, null],
  [{ homeCity: 'Portland', homeState: 'OR', homeCountry: 'USA' }, 'portland'],
  [{ homeCity: 'Portland', homeCityKey: 'portland' }, 'portland'],
  [{ homeCity: 'Londres' }, 'london'],
])('finds that the home %j is in the supported city %p', (home, cityKey) => {
  const { source, backendCityKey } = getActiveDiscoveryContext({ ...home, profileCityAuthoritative: true });
  // A home that isn't matched falls through to the default city, which has a backend key of its
  // own. So the source is checked first.
  expect(source === 'home_city' ? backendCityKey : null).toBe(cityKey);
});
