import { type BackendClient, getSupabaseSafe, isSupabaseConfigured } from '@/core/backend/client';
import { isPresent, unique } from '@/core/values/lists';
import { exploreCityScopes } from '@/domain/discovery/cityScopes';
import {
  type GlobalCityMapPoint,
  type GlobalCountryRollup,
  mapGlobalCityMapPoint,
  parseGlobalCountryRollups,
} from '@/domain/discovery/inventory/globalInventory';
import { getRegionCityKeyQueryValues } from '@/domain/geography/scope/regionMatching';
import { LAUNCH_MAP_WATCH_PLACE_OR_FILTER } from '@/domain/places/placeVisibility';

export type GlobeMetrics = Map<string, { spotCount: number; eventCount: number }>;
export type DiscoveryCityListing = Awaited<ReturnType<typeof fetchDiscoveryCities>>[number];

const MAX_CITY_POINTS = 1200;
const MAX_ACTIVITY_ROWS = 500;
const COUNT_ONLY = { count: 'exact', head: true } as const;

function requireClient(inventory: 'city' | 'country'): BackendClient {
  const client = getSupabaseSafe();
  if (client) return client;
  const lack = isSupabaseConfigured() ? 'client is unavailable' : 'is not configured';
  throw new Error(`Global ${inventory} inventory backend ${lack}`);
}

export async function fetchGlobalCityMapPoints(): Promise<GlobalCityMapPoint[]> {
  const { data } = await requireClient('city')
    .from('global_city_map_points')
    .select()
    .order('is_world_cup_host', { ascending: false })
    .order('watch_spots_count', { ascending: false })
    .limit(MAX_CITY_POINTS)
    .throwOnError();
  return data.map(mapGlobalCityMapPoint).filter(isPresent);
}

export async function loadGlobalCountryRollups(): Promise<GlobalCountryRollup[]> {
  const { data } = await requireClient('country')
    .from('global_country_rollups')
    .select()
    .order('event_count', { ascending: false })
    .order('watch_spot_count', { ascending: false })
    .throwOnError();
  return parseGlobalCountryRollups(data);
}

export async function countWatchPlacesForRegion(regionKey: string): Promise<number> {
  const client = getSupabaseSafe();
  const key = regionKey.trim().toLowerCase();
  if (!client || !key) return 0;

  const cityKeys = getRegionCityKeyQueryValues(key);
  const ranked = await client
    .from('launch_ranked_watch_places')
    .select('id', COUNT_ONLY)
    .in('city_key', cityKeys);
  if (ranked.count) return ranked.count;

  const listed = await client
    .from('watch_places')
    .select('id', COUNT_ONLY)
    .in('city_key', cityKeys)
    .eq('is_listed', true)
    .or(LAUNCH_MAP_WATCH_PLACE_OR_FILTER);
  if (!listed.error) return listed.count ?? 0;

  const cards = await client.from('public_place_cards').select('id', COUNT_ONLY).in('city_key', cityKeys);
  return cards.count ?? 0;
}

async function fetchCityActivity(): Promise<GlobeMetrics> {
  const answer = await getSupabaseSafe()?.from('city_activity_summary').select().limit(MAX_ACTIVITY_ROWS);
  const metrics: GlobeMetrics = new Map();
  for (const { city_key, active_watch_place_count, active_watch_event_count } of answer?.data ?? []) {
    if (city_key)
      metrics.set(city_key, {
        spotCount: active_watch_place_count ?? 0,
        eventCount: active_watch_event_count ?? 0,
      });
  }
  return metrics;
}

async function findKeysWithPlaces(cityKeys: string[]): Promise<ReadonlySet<string | null>> {
  const answer = await getSupabaseSafe()
    ?.from('city_activity_summary')
    .select('city_key')
    .in('city_key', cityKeys)
    .gt('active_watch_place_count', 0);
  return new Set(answer?.data?.map((row) => row.city_key) ?? cityKeys);
}

/** If a city seems to have no spots, counts those stored under its districts' keys and its other keys. */
async function supplementZeroSpotCounts(metrics: GlobeMetrics): Promise<void> {
  const doubtful = [...metrics]
    .filter(([, { spotCount }]) => spotCount <= 0)
    .map(([cityKey, counts]) => ({ cityKey, counts, keys: getRegionCityKeyQueryValues(cityKey) }))
    .filter(({ keys }) => keys.length > 1);
  if (doubtful.length === 0) return;

  const filled = await findKeysWithPlaces(unique(doubtful.flatMap(({ keys }) => keys)));
  await Promise.all(
    doubtful
      .filter(({ keys }) => keys.some((key) => filled.has(key)))
      .map(async ({ cityKey, counts }) => {
        metrics.set(cityKey, { ...counts, spotCount: await countWatchPlacesForRegion(cityKey) });
      }),
  );
}

export async function fetchHostCityGlobeMetrics(
  cityPoints?: readonly GlobalCityMapPoint[],
): Promise<GlobeMetrics> {
  const points = cityPoints ?? (await fetchGlobalCityMapPoints().catch(() => []));
  const metrics: GlobeMetrics =
    points.length > 0
      ? new Map(
          points.map((point) => [
            point.cityKey,
            { spotCount: point.watchSpotsCount, eventCount: point.eventsCount },
          ]),
        )
      : await fetchCityActivity();
  await supplementZeroSpotCounts(metrics);
  return metrics;
}

export async function fetchDiscoveryCities({ scopes = exploreCityScopes(), limit = 200 } = {}) {
  const answer = await getSupabaseSafe()
    ?.from('discovery_cities')
    .select()
    .in('city_scope', scopes)
    .order('discovery_priority')
    .limit(limit);

  return (answer?.data ?? []).map((row) => ({
    cityKey: row.city_key,
    displayName: row.display_name,
    cityScope: row.city_scope,
    country: row.country,
    lat: row.lat,
    lng: row.lng,
    isWorldCupHostCity: row.is_world_cup_host_city,
    isGlobalFanCity: row.is_global_fan_city,
  }));
}
