import { getSupabaseSafe } from '@/core/backend/client';
import type { CityInventory } from '@/domain/onboarding/cityOptions';

/** Returns an empty map after an error. The member can then still choose from the app's built-in cities. */
export async function fetchCityInventory(): Promise<CityInventory> {
  const answer = await getSupabaseSafe()
    ?.from('global_city_map_points')
    .select('city_key, watch_spots_count, events_count');

  return new Map(
    answer?.data?.map((row) => [
      row.city_key ?? '',
      { spots: row.watch_spots_count ?? 0, events: row.events_count ?? 0 },
    ]),
  );
}
