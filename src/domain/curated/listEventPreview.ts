/*
 * Picks the preview image for an event shown in a curated list, from a database row whose fields
 * are parsed before use.
 */
import { readStringList } from '@/core/values/read';
import { asJsonObject, parseOptionalString, pickString } from '@/domain/events/rowValues';
import { firstWatchPlace, type WatchEventRow } from '@/domain/events/watchEventRow';
import { resolvePlaceDisplayImageUrl } from '@/domain/imagery/placePhotos';
import { resolveEventPrimaryImage } from '@/domain/imagery/resolveEventImage';
import { shouldForceAppReviewSafeEventImage } from '@/domain/sports/reviewSafe/eventDisplay';

/**
 * The nested watch_places columns supply the venue's image. A column removed here leaves the
 * matching input of the resolver below empty.
 */
export const LIST_EVENT_IMAGE_SELECT =
  'id, title, starts_at, venue_name, image_url, event_category, vibe_tags, fallback_image_key, is_world_cup_event, source_payload, watch_places(image_url, hero_image_url, image_is_fallback, image_source, image_source_type, image_provenance)';

export function resolveListEventPreviewImageUrl(row: WatchEventRow): string | null {
  const eventId = parseOptionalString(row.id);
  if (!eventId) return null;

  const event = {
    eventId,
    title: parseOptionalString(row.title),
    category: parseOptionalString(row.event_category),
    tags: readStringList(row.vibe_tags),
    primaryImageUrl: pickString(row.image_url, row.hero_image_url),
    venueImageUrl: resolvePlaceDisplayImageUrl(firstWatchPlace(row)),
    sourcePayload: asJsonObject(row.source_payload),
    isWorldCup: row.is_world_cup_event === true,
  };
  // The check for review-safe images runs first and wins: if it applies, the result is null even
  // when the row has an image. A row without a usable id also gives null.
  return shouldForceAppReviewSafeEventImage(event) ? null : resolveEventPrimaryImage(event).uri;
}
