import { mapSettings } from '@config/map';
import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import {
  buildGeocodedDestinationOption,
  type TravelDestinationOption,
} from '@/domain/travel/travelDestinations';
import {
  DESTINATION_LOOKUP_FAILED,
  resolvePersistableTravelDestination,
} from '@/services/travel/destinationVerification';

import { forwardGeocodeAddress, forwardGeocodePlaces } from './geocoding';

const backend = setUpTestBackend();

beforeEach(() => {
  mapSettings.mapboxApiUrl = `${backend.address.url}/map-provider`;
  mapSettings.mapboxPublicToken = 'pk.local';
});

async function findDestination(query: string): Promise<TravelDestinationOption> {
  const [option] = (await forwardGeocodePlaces({ query, includeNeighborhoods: true })).map(
    buildGeocodedDestinationOption,
  );
  if (!option) throw new Error(`Nothing was found for "${query}"`);
  return option;
}

it('finds towns, nearest first, and neighbourhoods only when asked', async () => {
  const towns = await forwardGeocodePlaces({ query: ' portl ', proximityLng: -71, proximityLat: 42 });

  expect(towns.map((town) => town.displayName)).toEqual([
    'Portland, Maine, United States',
    'Portland, Oregon, United States',
  ]);
  expect(await forwardGeocodePlaces({ query: 'Bushwick' })).toEqual([]);
  expect((await findDestination('Bushwick')).key).toBe('bushwick');
});

it('finds addresses', async () => {
  expect(await forwardGeocodeAddress({ address: '250 NW 24th St, Wynwood' })).toMatchObject([
    { featureType: 'address', fullAddress: 'Miami, Florida 10001, United States' },
  ]);
});

it('rejects when the provider refuses, and returns no places without a token', async () => {
  mapSettings.mapboxApiUrl += '/elsewhere';
  await expect(forwardGeocodePlaces({ query: 'Miami' })).rejects.toThrow('geocoding_refused');

  mapSettings.mapboxApiUrl = 'http://unreachable.invalid';
  mapSettings.mapboxPublicToken = '';
  expect(await forwardGeocodePlaces({ query: 'Miami' })).toEqual([]);
});

it('verifies a geocoded destination before it is stored', async () => {
  const paris = await findDestination('Paris, TX');

  await expect(resolvePersistableTravelDestination({ ...paris, lat: 0 })).resolves.toEqual(paris);
  await expect(resolvePersistableTravelDestination({ ...paris, country: 'FR' })).rejects.toThrow(
    DESTINATION_LOOKUP_FAILED,
  );
});
