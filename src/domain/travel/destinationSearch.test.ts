/*
 * Tests the destination search from the typed text to the final list: matches in the registry, the
 * check for an exact match, options made from geocoded places and the merging of all sources. The
 * expected keys are compared as whole lists, so their order counts, too.
 */
import { initI18n } from '@i18n/i18n';

import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';

import {
  buildTravelDestinationOptions,
  isExactKnownTravelDestination,
  searchRegistryTravelDestinations,
} from './destinationSearch';
import { buildGeocodedDestinationOption } from './travelDestinations';

/**
 * Stands for a US place at 0, 0 unless `fields` says otherwise. The spread comes last, so a case
 * can override each default.
 */
function place(placeName: string, fields: Partial<GeocodedPlace>): GeocodedPlace {
  return {
    placeName,
    displayName: placeName,
    fullAddress: null,
    lat: 0,
    lng: 0,
    countryCode: 'US',
    featureType: 'place',
    ...fields,
  };
}

// An empty query gives a set of suggestions, but "?!" and "東京" must find nothing instead of
// falling back to that set. "CANCÚN" shows that case and accents don't matter, and the state "me"
// rules out the registry's Portland.
it.each([
  [
    '',
    '',
    ['barcelona', 'london', 'los-angeles', 'madrid', 'miami', 'nyc-new-jersey', 'rosarito', 'san-diego'],
  ],
  ['mia', '', ['miami', 'miami-beach', 'miami-gardens']],
  ['colonia', '', ['roma-norte']],
  ['CANCÚN', 'mx', ['cancun']],
  ['rosarito', 'Baja California', ['rosarito']],
  ['portland', 'me', []],
  ['?!', '', []],
  ['東京', '', []],
])('searches the registry for %p in %p', (city, state, keys) => {
  expect(searchRegistryTravelDestinations(city, state).map(({ key }) => key)).toEqual(keys);
});

describe('in French', () => {
  beforeAll(() => initI18n('fr'));
  // The language is shared by the whole file, so it is set back to English for the tests that
  // follow.
  afterAll(() => initI18n('en'));

  it.each(['Londres', 'London'])('finds the registry’s city as %p', (city) => {
    expect(searchRegistryTravelDestinations(city).map(({ key }) => key)).toEqual(['london']);
  });
});

// "Roma Norte" is exact by its name alone, whereas "Miami" also needs its state.
it.each([
  ['Roma Norte', '', true],
  ['Miami', '', false],
  ['Miami', 'fl', true],
])('tells whether %p in the state %p is known without geocoding: %p', (city, state, isExact) => {
  expect(isExactKnownTravelDestination(searchRegistryTravelDestinations(city, state), city, state)).toBe(
    isExact,
  );
});

it('uses the key of a registry neighbourhood only for a place in its city, and offers no region as a destination', () => {
  const keyIn = (parentPlaceName: string) =>
    buildGeocodedDestinationOption(place('Astoria', { featureType: 'neighborhood', parentPlaceName }))?.key;

  // Astoria in New York takes the registry's key. The one in Portland gets a key with the country
  // added, so the two stay separate options.
  expect(['New York', 'Portland'].map(keyIn)).toEqual(['astoria', 'astoria-us']);
  expect(buildGeocodedDestinationOption(place('Oregon', { featureType: 'region' }))).toBeNull();
});

it('lists recent destinations, registry cities and new places without duplicates', () => {
  const savedAt = '2026-06-01T00:00:00Z';
  const options = buildTravelDestinationOptions({
    cityQuery: 'port',
    stateQuery: '',
    recentDestinations: [
      { city: 'Porto', cityKey: 'porto-pt', lat: 41.16, lng: -8.63, savedAt },
      { city: 'Portsmouth', savedAt },
      { city: 'Miami', cityKey: 'miami', lat: 25.76, lng: -80.19, savedAt },
    ],
    registryOptions: searchRegistryTravelDestinations('port'),
    places: [
      place('Portland', { regionCode: 'OR', lat: 45.52, lng: -122.67 }),
      place('Portland', { regionCode: 'US-ME', lat: 43.66, lng: -70.26 }),
      place('Porto', { countryCode: 'PT' }),
    ],
  });

  // The saved Porto absorbs the geocoded one, and the registry's Portland absorbs the place in
  // Oregon. Portland in Maine stays, with its region in the key. Portsmouth, saved without a key
  // or coordinates, and Miami, which doesn't match "port", are left out.
  expect(options.map(({ key }) => key)).toEqual(['porto-pt', 'portland', 'portland-me-us']);
});
