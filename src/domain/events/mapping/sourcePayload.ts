import { isRecord, readArray, readRecord, readStringList } from '@/core/values/read';
import { pickBestTicketmasterImage, readTicketmasterAttractions } from '@/domain/imagery/ticketmasterImages';
import { shouldForceAppReviewSafeEventImage } from '@/domain/sports/reviewSafe/eventDisplay';
import { worldCupMatchIdOfRow } from '@/domain/worldCup/tournament/matchIds';

import type { EventSourcePayload } from '../discoveryEvent';
import { embeddedRecords, parseJsonObject, parseOptionalString, type JsonObject } from '../rowValues';
import { firstWatchPlace, type WatchEventRow } from '../watchEventRow';

/** Columns that are copied into the payload, since other code reads them there. */
const CARRIED_COLUMNS = [
  'visibility',
  'deleted_at',
  'created_by',
  'created_at',
  'event_category',
  'event_subcategory',
  'match_id',
  'is_world_cup_event',
  'is_general_event',
  'vibe_tags',
  'feature_tags',
  'previous_starts_at',
  'rsvp_closes_at',
  'listed_capacity',
  'timezone',
  'city_key',
  'is_location_hidden',
  'fallback_image_key',
  'source_event_id',
  'verification_status',
  'local_pick',
  'curator_pick',
  'recent_pulse_count',
  'pulse_count',
  'recent_checkins_count',
  'last_pulse_at',
] as const;

function withoutEmptyMembers(record: JsonObject): JsonObject {
  return Object.fromEntries(
    Object.entries(record).filter(([, value]) =>
      Array.isArray(value) ? value.length > 0 : value !== undefined,
    ),
  );
}

function bestImageOnly(images: unknown) {
  const best = pickBestTicketmasterImage(images);
  return best ? [best] : [];
}

/**
 * Keeps only the parts that the app reads. The whole record has tens of kilobytes, and feeds are cached in memory and
 * on the device.
 */
export function slimTicketmasterEventPayload(value: unknown): JsonObject | undefined {
  if (!isRecord(value)) return undefined;
  const attractions = readTicketmasterAttractions(value)
    .map(({ name, images }) =>
      withoutEmptyMembers({ name: parseOptionalString(name), images: bestImageOnly(images) }),
    )
    .filter((attraction) => Object.keys(attraction).length > 0);

  return withoutEmptyMembers({
    url: parseOptionalString(value.url),
    ticket_url: parseOptionalString(value.ticket_url),
    offers: readStringList(readArray(value.offers).map((offer) => readRecord(offer).url)).map((url) => ({
      url,
    })),
    images: bestImageOnly(value.images),
    _embedded: attractions.length > 0 ? { attractions } : undefined,
  });
}

export function buildEventSourcePayload(row: WatchEventRow): EventSourcePayload {
  const payload: Record<string, unknown> = { ...parseJsonObject(row.source_payload) };
  const carry = (key: string, value: unknown) => {
    if (value != null) payload[key] = value;
  };

  for (const column of CARRIED_COLUMNS) carry(column, row[column]);
  // Screens identify a tournament's match by its fixture's id, not by its row's id.
  const [match] = embeddedRecords(row.matches);
  carry('match_id', match && worldCupMatchIdOfRow(match));
  carry('watch_event_status', row.status ?? row.event_status);
  carry('venue_type', firstWatchPlace(row)?.venue_type);
  carry('ticketmasterEvent', slimTicketmasterEventPayload(payload.ticketmasterEvent));
  // Screens only get the reworded title. So note here that the original title requires hiding the pictures.
  if (shouldForceAppReviewSafeEventImage({ title: parseOptionalString(row.title) }))
    payload.has_restricted_title = true;
  return payload;
}
