import { getSupabaseSafe } from '@/core/backend/client';
import { logDataSync } from '@/core/telemetry/dataSyncLog';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isPresent } from '@/core/values/lists';
import type { BackendCityKey } from '@/domain/geography/cityTypes';
import { mapWatchPlaceRow, type WatchPlace } from '@/domain/places/watchPlace';

// These reads throw when they fail.

const DETAIL_COLUMNS =
  'id, name, city_name, city_key, venue_type, place_category, address_display, lat, lng, verification, verification_level, submission_status, source_name, feature_tags, audience_tags, image_url, hero_image_url, image_is_fallback, image_source, image_source_type, image_provenance, website_url, phone';

const SIMILAR_PLACES_LIMIT = 8;

/** A venue that is only named by its event has an id that is no UUID, and no row. */
export async function fetchWatchPlaceById(id: string): Promise<WatchPlace | null> {
  const client = getSupabaseSafe();
  const placeId = id.trim();
  if (!client || !isUuid(placeId)) return null;

  const { data, error } = await client
    .from('watch_places')
    .select(DETAIL_COLUMNS)
    .eq('id', placeId)
    .is('merged_into_place_id', null)
    .maybeSingle();
  if (error) throw new Error(error.message || 'watch_place_fetch_failed');

  const place = data && mapWatchPlaceRow(data);
  if (place)
    logDataSync({
      feature: 'place_detail',
      dbRows: 1,
      renderedItems: 1,
      source: 'watch_places',
      extra: { placeId },
    });
  return place;
}

export async function fetchSimilarWatchPlaces(
  query: Pick<WatchPlace, 'placeCategory' | 'venueType' | 'cityKey'> & { placeId: string; limit?: number },
): Promise<WatchPlace[]> {
  const client = getSupabaseSafe();
  const placeId = query.placeId.trim();
  const kind = trimToNull(query.placeCategory ?? query.venueType);
  const cityKey = trimToNull(query.cityKey);
  if (!client || !placeId || !kind || !cityKey) return [];

  const { data, error } = await client
    .from('watch_places')
    .select(DETAIL_COLUMNS)
    .eq('city_key', cityKey)
    .eq('submission_status', 'active')
    .eq(query.placeCategory ? 'place_category' : 'venue_type', kind)
    .neq('id', placeId)
    .order('verification_level', { ascending: false })
    .limit(query.limit ?? SIMILAR_PLACES_LIMIT);
  if (error) throw new Error(error.message || 'similar_watch_places_fetch_failed');
  return data.map(mapWatchPlaceRow).filter(isPresent);
}

export async function fetchWatchPlaceCityKey(placeId: string): Promise<BackendCityKey | null> {
  if (!isUuid(placeId)) return null;
  const client = getSupabaseSafe();
  if (!client) throw new Error('watch_place_city_backend_unavailable');

  const { data, error } = await client
    .from('watch_places')
    .select('city_key')
    .eq('id', placeId)
    .maybeSingle();
  if (error) throw new Error(error.message || 'watch_place_city_fetch_failed');
  if (!data) return null;

  const cityKey = trimToNull(data.city_key);
  if (!cityKey) throw new Error('watch_place_city_scope_missing');
  return cityKey;
}
