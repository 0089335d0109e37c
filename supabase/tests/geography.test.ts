import { setUpTestBackend } from '@dev/backend/testing/testBackend';

import { WORLD_CUP_2026_HOST_CITY_KEYS } from '@/domain/geography/hostCityKeys';

const backend = setUpTestBackend();

it('lets guests read the cities, and no member change them', async () => {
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
