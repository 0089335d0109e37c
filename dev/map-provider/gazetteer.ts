import { foldWords } from '@/core/text/fold';
import { NYC_BOROUGH_KEYS } from '@/domain/geography/markets/marketTables';
import { NEIGHBORHOODS } from '@/domain/geography/registry/neighborhoods';
import { getSupportedCity, SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

import { REGION_NAMES } from './regionNames';

export type GazetteerPlace = {
  id: string;
  type: 'place' | 'neighborhood' | 'address' | 'poi';
  name: string;
  /** The street and number of a venue. */
  street?: string;
  /** The town of a neighbourhood, an address or a venue. */
  town?: string;
  regionCode?: string;
  regionName?: string;
  countryCode: string;
  countryName: string;
  lat: number;
  lng: number;
};

type TownRow = readonly [name: string, country: string, region: string | undefined, lat: number, lng: number];

/**
 * Towns that the app doesn't support. Some have the same name as a supported town, to test that the app tells the two
 * apart.
 */
const OTHER_TOWNS: readonly TownRow[] = [
  ['Asheville', 'US', 'NC', 35.5951, -82.5515],
  ['Charleston', 'US', 'SC', 32.7765, -79.9311],
  ['Key West', 'US', 'FL', 24.5551, -81.78],
  ['Palm Springs', 'US', 'CA', 33.8303, -116.5453],
  ['Panama City', 'US', 'FL', 30.1588, -85.6602],
  ['Paris', 'US', 'TX', 33.6609, -95.5555],
  ['Portland', 'US', 'ME', 43.6591, -70.2568],
  ['Santa Fe', 'US', 'NM', 35.687, -105.9378],
  ['Savannah', 'US', 'GA', 32.0809, -81.0912],
  ['Tucson', 'US', 'AZ', 32.2226, -110.9747],
  ['London', 'CA', 'ON', 42.9849, -81.2453],
  ['Whistler', 'CA', 'BC', 50.1163, -122.9574],
  ['Oaxaca', 'MX', 'OAX', 17.0732, -96.7266],
  ['Porto', 'PT', undefined, 41.1579, -8.6291],
  ['Kyoto', 'JP', undefined, 35.0116, 135.7681],
];

const countryNames = new Intl.DisplayNames('en', { type: 'region' });

function toTown([name, countryCode, regionCode, lat, lng]: TownRow): GazetteerPlace {
  return {
    id: foldWords([name, regionCode, countryCode].join(' '), '-'),
    type: 'place',
    name,
    regionCode,
    regionName: REGION_NAMES[`${countryCode}-${regionCode}`] ?? regionCode,
    countryCode,
    countryName: countryNames.of(countryCode) ?? countryCode,
    lat,
    lng,
  };
}

const neighborhoods = NEIGHBORHOODS.flatMap(({ name, cityKey, lat, lng }): GazetteerPlace[] => {
  const city = getSupportedCity(cityKey);
  if (!city) return [];

  const town = NYC_BOROUGH_KEYS.includes(cityKey) ? 'New York' : city.city;
  return [{ ...toTown([name, city.country, city.region, lat, lng]), type: 'neighborhood', town }];
});

export const TOWNS: readonly GazetteerPlace[] = [
  ...SUPPORTED_CITIES.map((city) => toTown([city.city, city.country, city.region, city.lat, city.lng])),
  ...OTHER_TOWNS.map(toTown),
];

export const GAZETTEER: readonly GazetteerPlace[] = [...TOWNS, ...neighborhoods];
