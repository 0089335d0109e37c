import { escapeLiteral } from 'pg';

import { resolveSupportedCityMarketType } from '@/domain/geography/cityMarketType';
import type { CityMarketType, SupportedCity } from '@/domain/geography/cityTypes';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const SCOPE_BY_MARKET_TYPE: Record<CityMarketType, string> = {
  host_city: 'host_city',
  fan_city: 'global_fan_city',
  travel_city: 'general_city',
  metro_area: 'metro_area',
};

function toSqlValue(value: string | number | undefined): string {
  return typeof value === 'string' ? escapeLiteral(value) : String(value ?? null);
}

function renderRow(city: SupportedCity, priority: number): string {
  const scope =
    city.tier === 'future_city' ? city.tier : SCOPE_BY_MARKET_TYPE[resolveSupportedCityMarketType(city)];
  const values = [
    city.cityKey,
    city.label,
    scope,
    city.parentCityKey,
    city.country,
    city.region,
    city.lat,
    city.lng,
    city.timeZone,
    priority,
  ];
  return `  (${values.map(toSqlValue).join(', ')})`;
}

/** The migration that gives the backend the same cities as the app. */
export function renderCityRows(): string {
  return `-- Generated from the city registry in src/domain/geography by "npm run generate". Do not edit.

insert into public.discovery_cities
  (city_key, display_name, city_scope, parent_city_key, country, region, lat, lng, time_zone, discovery_priority)
values
${SUPPORTED_CITIES.map(renderRow).join(',\n')};
`;
}
