import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { uniqueBy } from '@/core/values/lists';
import { buildBoxFilter } from '@/domain/discovery/boxRpc';
import {
  DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
  LAUNCH_RANKED_VIEW_CITY_RANK_CEILING,
} from '@/domain/discovery/discoveryLimits';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { isApprovedGeneralVenueCard, mergeGeneralVenueRows } from '@/domain/places/generalVenues';
import { buildSameAddressGroupColumnOrFilter } from '@/domain/places/sameAddressFields';
import { collectSameAddressGroupKeys, isSameAddressSiblingEligible } from '@/domain/places/sameAddressGroups';
import { mapBrowsePlaceRows, type WatchPlace } from '@/domain/places/watchPlace';

import { applyCityKeys } from '../events/eventCardQueries';
import { readPlacesOrCards, selectPublicPlaces } from './placeQueries';

export async function fetchNearbyWatchPlacesForDiscovery(query: {
  lat: number;
  lng: number;
  bbox: BoundingBox;
  limit?: number;
  categories?: readonly string[];
}): Promise<WatchPlace[]> {
  const { lat, lng, bbox, limit = DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT, categories = [] } = query;
  const client = getSupabaseSafe();
  if (!client) throw new Error('watch_places_geo:supabase_not_configured');
  if (!Number.isFinite(lat) || !Number.isFinite(lng))
    throw new Error('watch_places_geo:geo_coordinates_missing');

  const { data, error } = await readPlacesOrCards(client, (places) =>
    (categories.length > 0 ? places.in('venue_type', categories) : places)
      .or(buildBoxFilter(bbox))
      .order('verification_level', { ascending: false })
      .order('id')
      .limit(limit),
  );
  if (!error) return mapBrowsePlaceRows(data);

  logFeatureEvent({
    feature: 'discovery',
    event: 'watch_places_geo',
    level: 'warn',
    data: { reason: error.message },
  });
  throw new Error(`watch_places_geo:${error.message}`);
}

export async function fetchSameAddressGroupSiblingWatchPlaces(query: {
  supabase: BackendClient;
  seedRows: readonly WatchPlace[];
  backendCityKey?: string | null;
}): Promise<WatchPlace[]> {
  const inGroups = buildSameAddressGroupColumnOrFilter(collectSameAddressGroupKeys(query.seedRows));
  if (!inGroups) return [];

  const siblings = selectPublicPlaces(query.supabase, 'public_place_cards').or(inGroups);
  const { data } = await applyCityKeys(siblings, query.backendCityKey ? [query.backendCityKey] : []);
  return mapBrowsePlaceRows(data ?? []).filter(isSameAddressSiblingEligible);
}

export async function fetchActiveWatchPlaces(query: {
  cityKey?: string | null;
  city?: string | null;
  limit: number;
  includeApprovedGeneralVenues?: boolean;
}): Promise<WatchPlace[]> {
  const { cityKey, city, limit } = query;
  const client = getSupabaseSafe();
  const cityKeys = resolveDiscoveryLocationScope({ cityKey, cityName: city }).queryCityKeys;
  if (!client || (cityKeys.length === 0 && (cityKey || city))) return [];

  const [ranked, general] = await Promise.all([
    applyCityKeys(selectPublicPlaces(client, 'launch_ranked_watch_places'), cityKeys)
      .lte('city_rank', LAUNCH_RANKED_VIEW_CITY_RANK_CEILING)
      .order('city_rank')
      .order('id')
      .limit(limit),
    query.includeApprovedGeneralVenues
      ? applyCityKeys(selectPublicPlaces(client, 'public_verified_venue_cards'), cityKeys)
          .order('name')
          .limit(limit)
      : null,
  ]);
  const error = ranked.error ?? general?.error;
  if (error) throw new Error(`active_watch_places:${error.message}`);

  const places = mergeGeneralVenueRows(
    mapBrowsePlaceRows(ranked.data ?? []),
    mapBrowsePlaceRows(general?.data?.filter(isApprovedGeneralVenueCard) ?? []),
    limit,
  );
  if (places.length >= limit) return places;

  const siblings = await fetchSameAddressGroupSiblingWatchPlaces({ supabase: client, seedRows: places });
  return uniqueBy([...places, ...siblings], ({ id }) => id).slice(0, limit);
}
