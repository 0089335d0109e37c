import { getCollator } from '@/core/time/formatters';
import { isPresent } from '@/core/values/lists';
import { buildBboxAroundPoint } from '@/domain/geography/boundingBox';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { describeRegion } from '@/domain/geography/regionNames';
import { getSupportedCity, listSupportedCities } from '@/domain/geography/supportedCities';
import { normalizeSearchText } from '@/domain/search/searchText';

import {
  DEFAULT_GEOCODED_NEIGHBORHOOD_RADIUS_KM,
  mergeGeocodedTravelDestinations,
  recentToOption,
  toRegistryOption,
  type TravelDestinationOption,
} from './travelDestinations';
import type { RecentTravelDestination } from './travelModeState';

export const MAX_TRAVEL_DESTINATION_OPTIONS = 8;

const MAX_RECENT_OPTIONS = 3;

const PRIORITY_TRAVEL_DESTINATION_KEYS = [
  'rosarito',
  'san-diego',
  'miami',
  'los-angeles',
  'new-york-ny-us',
  'barcelona',
  'madrid',
  'london',
];

const ROMA_NORTE = { lat: 19.41812, lng: -99.16336 };

const TRAVEL_NEIGHBORHOOD_ALIASES: readonly {
  option: TravelDestinationOption;
  aliases: readonly string[];
}[] = [
  {
    option: {
      key: 'roma-norte',
      label: 'Roma Norte, Ciudad de México, México',
      city: 'Roma Norte',
      state: 'CDMX',
      country: 'MX',
      ...ROMA_NORTE,
      bbox: buildBboxAroundPoint(ROMA_NORTE.lat, ROMA_NORTE.lng, DEFAULT_GEOCODED_NEIGHBORHOOD_RADIUS_KM),
      source: 'registry',
    },
    aliases: [
      'roma norte',
      'colonia roma norte',
      'roma norte ciudad de mexico',
      'colonia roma norte ciudad de mexico',
      'roma norte cdmx',
      'roma norte mexico city',
      'roma norte mx',
      'roma norte mexico',
      'roma norte mx cmx',
    ],
  },
];

type IndexedDestination = { option: TravelDestinationOption; searchText: string };

let destinationIndex: readonly IndexedDestination[] | undefined;

function indexCity(city: SupportedCity): IndexedDestination {
  const { region, country, onboardingCityKey } = city;
  const names = [
    city.city,
    city.label,
    city.cityKey,
    onboardingCityKey,
    region,
    describeRegion(region),
    country,
  ];
  return { option: toRegistryOption(city), searchText: normalizeSearchText(names.join(' ')) };
}

/** Cached, because the search runs on every keystroke. */
function getDestinationIndex(): readonly IndexedDestination[] {
  if (!destinationIndex) {
    const priorityCities = new Set(PRIORITY_TRAVEL_DESTINATION_KEYS.map(getSupportedCity));
    const rank = (city: SupportedCity) => (priorityCities.has(city) ? 0 : 1);
    const collator = getCollator(undefined);
    destinationIndex = listSupportedCities()
      .sort((a, b) => rank(a) - rank(b) || collator.compare(a.label, b.label))
      .map(indexCity);
  }
  return destinationIndex;
}

function isOnlyPunctuation(query: string): boolean {
  return query.trim() !== '' && normalizeSearchText(query) === '';
}

function liesInRegion(option: TravelDestinationOption, region: string): boolean {
  const state = normalizeSearchText(option.state);
  return (
    state === region ||
    state.endsWith(` ${region}`) ||
    [describeRegion(option.state), option.country].some((name) => normalizeSearchText(name) === region)
  );
}

function localNameIncludes(option: TravelDestinationOption, city: string): boolean {
  const name = localizeStoredCityName(option.city, option.key);
  return name !== option.city && normalizeSearchText(name).includes(city);
}

export function searchRegistryTravelDestinations(
  cityQuery: string,
  stateQuery = '',
  limit = MAX_TRAVEL_DESTINATION_OPTIONS,
): TravelDestinationOption[] {
  if (isOnlyPunctuation(cityQuery) || isOnlyPunctuation(stateQuery)) return [];

  const city = normalizeSearchText(cityQuery);
  const region = normalizeSearchText(stateQuery);
  const aliasHits = city
    ? TRAVEL_NEIGHBORHOOD_ALIASES.filter(({ aliases }) => aliases.some((alias) => alias.includes(city)))
    : [];
  const registryHits = getDestinationIndex().filter(
    ({ option, searchText }) => searchText.includes(city) || localNameIncludes(option, city),
  );
  const passesRegionTest = (option: TravelDestinationOption) =>
    !region ||
    liesInRegion(option, region) ||
    (region.length > 2 && normalizeSearchText(describeRegion(option.state)).includes(region));

  return [...aliasHits, ...registryHits]
    .map(({ option }) => option)
    .filter(passesRegionTest)
    .slice(0, limit);
}

/** If no state was typed, a supported city isn't an exact match, because other places may have the same name. */
export function isExactKnownTravelDestination(
  options: readonly TravelDestinationOption[],
  cityQuery: string,
  stateQuery = '',
): boolean {
  const city = normalizeSearchText(cityQuery);
  const region = normalizeSearchText(stateQuery);
  return options.some(
    (option) =>
      option.source === 'registry' &&
      normalizeSearchText(option.city) === city &&
      (region ? normalizeSearchText(option.state) === region : !option.supportedCity),
  );
}

export function recentTravelOptionMatchesQuery(
  option: TravelDestinationOption,
  cityQuery: string,
  stateQuery = '',
): boolean {
  if (isOnlyPunctuation(cityQuery) || isOnlyPunctuation(stateQuery)) return false;

  const city = normalizeSearchText(cityQuery);
  const regions = stateQuery.split(',').map(normalizeSearchText).filter(Boolean);
  return (
    (normalizeSearchText(option.city).includes(city) || localNameIncludes(option, city)) &&
    regions.every((region) => liesInRegion(option, region))
  );
}

export function buildTravelDestinationOptions(input: {
  cityQuery: string;
  stateQuery: string;
  recentDestinations: readonly RecentTravelDestination[];
  registryOptions: readonly TravelDestinationOption[];
  places: readonly GeocodedPlace[];
}): TravelDestinationOption[] {
  const recents = input.recentDestinations
    .map(recentToOption)
    .filter(isPresent)
    .filter((option) => recentTravelOptionMatchesQuery(option, input.cityQuery, input.stateQuery))
    .slice(0, MAX_RECENT_OPTIONS);
  const recentKeys = new Set(recents.map(({ key }) => key.toLowerCase()));
  const others = mergeGeocodedTravelDestinations(input.registryOptions, input.places)
    .slice(0, MAX_TRAVEL_DESTINATION_OPTIONS)
    .filter(({ key }) => !recentKeys.has(key.toLowerCase()));

  return [...recents, ...others].slice(0, MAX_TRAVEL_DESTINATION_OPTIONS);
}
