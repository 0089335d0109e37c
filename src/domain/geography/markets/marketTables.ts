import type { SupportedCity } from '../cityTypes';
import { NEIGHBORHOODS } from '../registry/neighborhoods';
import { SUPPORTED_CITIES } from '../supportedCities';
import { buildPlacePattern } from './placePatterns';

export type MarketCity = {
  cityKey: string;
  displayName: string;
  countryCode: string;
  regionCode?: string;
  metroKey: string;
  parentCityKey?: string;
  isBorough: boolean;
  pattern: RegExp;
};

export type MarketAreaEntry = { areaKey: string; cityKey: string; displayName: string; pattern: RegExp };

export const NYC_BOROUGH_KEYS: readonly string[] = [
  'manhattan',
  'brooklyn',
  'queens',
  'bronx',
  'staten-island',
];

function toMarketCity(city: SupportedCity): MarketCity {
  return {
    cityKey: city.cityKey,
    displayName: city.label,
    countryCode: city.country,
    regionCode: city.region?.toUpperCase(),
    metroKey: city.parentCityKey ?? city.cityKey,
    parentCityKey: city.parentCityKey,
    isBorough: NYC_BOROUGH_KEYS.includes(city.cityKey),
    pattern: buildPlacePattern(city.cityKey, city.label),
  };
}

/** The first match wins, so boroughs and suburbs come before metros: "Brooklyn, New York" is Brooklyn. */
export const MARKET_CITIES: readonly MarketCity[] = [
  ...SUPPORTED_CITIES.filter((city) => city.parentCityKey),
  ...SUPPORTED_CITIES.filter((city) => !city.parentCityKey),
].map(toMarketCity);

export const MARKET_AREAS: readonly MarketAreaEntry[] = NEIGHBORHOODS.map(({ key, name, cityKey }) => ({
  areaKey: key,
  cityKey,
  displayName: name,
  pattern: buildPlacePattern(key, name),
}));
