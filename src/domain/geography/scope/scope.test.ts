/*
 * Checks how city keys and names become query keys, markets, region matches and directory targets.
 * The cases use the real city tables, so a change to a city's key, parent or aliases can change
 * the results here.
 */
import { resolveCanonicalMarket } from './canonicalMarket';
import { resolveDiscoveryLocationScope } from './discoveryLocationScope';
import { resolveDirectorySceneTarget } from './exactCityKeys';
import { matchesDiscoveryPreferenceCity, placeMatchesRegion } from './regionMatching';

// A city can have an older key besides its own, as Nashville does, or just its own, as New Haven
// does. No city means no keys.
it.each([
  ['nashville-tn-us', ['nashville', 'nashville-tn-us']],
  ['rosarito', ['rosarito', 'rosarito_baja_california_mx']],
  ['new-haven', ['new-haven']],
  [undefined, []],
])('queries the city %p with the keys %j', (cityKey, keys) => {
  expect(resolveDiscoveryLocationScope({ cityKey }).queryCityKeys).toEqual(keys);
});

it('gives a neighbourhood the name and the events of its metro', () => {
  const market = resolveCanonicalMarket({ cityKey: 'bushwick' });

  expect(market).toMatchObject({
    poolKey: 'nyc-new-jersey',
    neighborhoodKey: 'bushwick',
    regionCode: 'NY',
    displayName: 'New York',
    onboardingCityKey: 'new-york-ny-us',
  });
  // Only some of the metro's keys are checked, so that new areas can be added without a change
  // here.
  expect(market.queryCityKeys).toEqual(expect.arrayContaining(['bushwick', 'nyc-new-jersey', 'hoboken']));
  expect(resolveCanonicalMarket({})).toMatchObject({
    cityKey: '',
    poolKey: 'unknown',
    countryCode: 'US',
    clusterKey: 'unknown::local',
  });
});

it('matches places to a region and to a member’s city', () => {
  const inSanDiego = (cityKey: string) => placeMatchesRegion({ cityKey, regionBackendCityKey: 'san-diego' });
  const miami = { backendCityKey: 'miami' };
  const namedOnly = { cityName: 'São  Luís' };

  expect(['pb', 'carlsbad', 'san-diego-ca', 'tijuana'].map(inSanDiego)).toEqual([true, true, true, false]);
  expect(matchesDiscoveryPreferenceCity({ cityName: 'Miami Beach, FL' }, miami)).toBe(true);
  // The key "orlando" wins over the name "Miami".
  expect(matchesDiscoveryPreferenceCity({ cityKey: 'orlando', cityName: 'Miami' }, miami)).toBe(false);
  // Accents, capitals and the double space don't matter when names are compared.
  expect(matchesDiscoveryPreferenceCity({ cityName: 'sao luis' }, namedOnly)).toBe(true);
  // The names are equal here too, but the place has a key, and that rules out a match by name.
  expect(matchesDiscoveryPreferenceCity({ cityKey: 'sao-luis', cityName: 'sao luis' }, namedOnly)).toBe(
    false,
  );
});

// One borough loads its metro, while two boroughs, a neighbourhood or an older key without the
// city's own key give no target.
it.each([
  [['Brooklyn'], { fetchCityKey: 'nyc-new-jersey', areaScopeKey: 'brooklyn' }],
  [['austin-tx-us', 'austin'], { fetchCityKey: 'austin', areaScopeKey: null }],
  [['jersey-city', 'jersey-city-nj-us'], { fetchCityKey: 'jersey-city', areaScopeKey: null }],
  [['austin-tx-us'], null],
  [['brooklyn', 'queens'], null],
  [['bushwick'], null],
])('finds the city to load for the directory keys %j', (keys, target) => {
  expect(resolveDirectorySceneTarget(keys)).toEqual(target);
});
