/*
 * Translates a backend row, and optionally its place, into the input of `selectEventImage`. The
 * columns are parsed into plain values and the three tag columns become one list. A picture that
 * is marked as a fallback is withheld from the selector, and the mark is applied again to the
 * result where needed.
 */
import { readStringList } from '@/core/values/read';
import { asJsonObject, parseOptionalString, pickString, type JsonObject } from '@/domain/events/rowValues';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

import type { EventImageSelection } from './eventImageSelection';
import { PAYLOAD_IMAGE_KEYS, selectEventImage } from './selectEventImage';

/**
 * Adds further spellings to the selector's own keys, so that the same picture is also found under
 * names such as `heroUrl`.
 */
const ALL_PAYLOAD_IMAGE_KEYS = new Set([
  ...PAYLOAD_IMAGE_KEYS,
  'imageUrl',
  'hero',
  'hero_url',
  'heroUrl',
  'cover',
  'cover_url',
  'coverUrl',
]);

/**
 * Drops an image key only if its parsed text equals the address exactly, so a different picture
 * under such a key stays. It looks at top-level keys only and returns a new object, leaving the
 * row's payload unchanged.
 */
function omitMatchingPayloadImage(payload: JsonObject, url: string): JsonObject {
  return Object.fromEntries(
    Object.entries(payload).filter(
      ([key, value]) => !ALL_PAYLOAD_IMAGE_KEYS.has(key) || parseOptionalString(value) !== url,
    ),
  );
}

export function readPlaceImageUrl(place?: JsonObject | null): string | undefined {
  return pickString(place?.hero_image_url, place?.image_url);
}

/** Doesn't use a picture that the row marks as a fallback, even if the payload contains the same picture. */
export function selectEventImageFromBackendRow(row: WatchEventRow, place?: JsonObject): EventImageSelection {
  const isFallback = row.image_is_fallback === true;
  const imageUrl = parseOptionalString(row.image_url);
  const payload = asJsonObject(row.source_payload);

  // For a marked picture, both the column and its copies in the payload are left out. Leaving out
  // only the column would let the same picture return through the payload.
  const selection = selectEventImage({
    eventId: parseOptionalString(row.id),
    title: parseOptionalString(row.title),
    category: parseOptionalString(row.event_category),
    tags: [row.vibe_tags, row.feature_tags, row.audience_tags].flatMap(readStringList),
    sourceName: parseOptionalString(row.source_name),
    imageUrl: isFallback ? null : imageUrl,
    venueImageUrl: readPlaceImageUrl(place),
    sourcePayload: isFallback && imageUrl && payload ? omitMatchingPayloadImage(payload, imageUrl) : payload,
    isWorldCup: row.is_world_cup_event === true,
  });
  // If a marked row still gets an event picture, it keeps its address but counts as a fallback. A
  // picture from another source, such as the venue, keeps the selector's own flag.
  return isFallback && selection.source === 'event' ? { ...selection, isFallback } : selection;
}
