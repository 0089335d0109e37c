import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { resolveSupportedCityMarketType } from '@/domain/geography/cityMarketType';
import { WORLD_CUP_2026_HOST_CITY_KEYS } from '@/domain/geography/hostCityKeys';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const SCOPES = {
  host_city: 'host_city',
  fan_city: 'global_fan_city',
  travel_city: 'general_city',
  metro_area: 'metro_area',
};

const backend = setUpTestBackend();

it('lets guests read the cities, but no member can change them', async () => {
  const member = await backend.createMember();

  const hosts = await backend
    .guest()
    .from('discovery_cities')
    .select('city_key')
    .eq('is_world_cup_host_city', true)
    .order('discovery_priority');
  const rename = await member.client
    .from('discovery_cities')
    .update({ display_name: 'Mine' })
    .eq('city_key', 'miami');

  expect(hosts.data?.map((city) => city.city_key)).toEqual(WORLD_CUP_2026_HOST_CITY_KEYS);
  expect(rename.error?.code).toBe('42501');
});

it('stores the cities that the app supports, with the same details', async () => {
  const stored = await backend.sql(
    `select city_key, display_name, city_scope, parent_city_key, country, region, lat, lng, time_zone
       from public.discovery_cities order by discovery_priority`,
  );

  expect(stored).toEqual(
    SUPPORTED_CITIES.map((city) => ({
      city_key: city.cityKey,
      display_name: city.label,
      city_scope: city.tier === 'future_city' ? city.tier : SCOPES[resolveSupportedCityMarketType(city)],
      parent_city_key: city.parentCityKey ?? null,
      country: city.country,
      region: city.region ?? null,
      lat: city.lat,
      lng: city.lng,
      time_zone: city.timeZone,
    })),
  );
});
