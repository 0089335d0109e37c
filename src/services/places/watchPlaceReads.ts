/*
 * Loads one place for its detail page and maps the row to the app's own type. Null means that
 * there is nothing to show, while a failed query throws, so callers must handle both.
 */
import { getSupabaseSafe } from '@/core/backend/client';
import { logDataSync } from '@/core/telemetry/dataSyncLog';
import { isUuid } from '@/core/text/uuid';
import { mapWatchPlaceRow, type WatchPlace } from '@/domain/places/watchPlace';

const DETAIL_COLUMNS =
  'id, name, city_name, city_key, venue_type, place_category, address_display, lat, lng, verification, verification_level, submission_status, source_name, feature_tags, audience_tags, image_url, hero_image_url, image_is_fallback, image_source, image_source_type, image_provenance, website_url, phone';

/** Returns null for a venue that is only named in an event. Its id isn't a UUID, and it has no row. */
export async function fetchWatchPlaceById(id: string): Promise<WatchPlace | null> {
  const client = getSupabaseSafe();
  const placeId = id.trim();
  // PostgreSQL refuses to compare a uuid column with other text, so such an id would cause an
  // error instead of an empty answer.
  if (!client || !isUuid(placeId)) return null;

  // A place that was merged into another one is filtered out, so its old id gives null as well.
  const { data, error } = await client
    .from('watch_places')
    .select(DETAIL_COLUMNS)
    .eq('id', placeId)
    .is('merged_into_place_id', null)
    .maybeSingle();
  if (error) throw new Error(error.message || 'watch_place_fetch_failed');

  const place = data && mapWatchPlaceRow(data);
  // Logged only when a place was found, so the row counts of 1 are true.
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
