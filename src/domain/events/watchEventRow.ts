import type { Tables } from '@/core/backend/database.generated';

import { firstEmbeddedRecord, parseOptionalString, type JsonObject } from './rowValues';
import { isDiscoveryFestivalHub } from './time/eventTimeStatus';

type TableColumn = keyof Tables<'watch_events'> | keyof Tables<'public_event_cards'>;

/** Rows of other tables that a query embeds. */
type RelatedRows =
  | 'event_exact_locations'
  | 'event_host_notes'
  | 'event_social_counts'
  | 'hosting'
  | 'matches'
  | 'watch_event_counts'
  | 'watch_places';

/** Fields that a query or a feed procedure may add to the columns of the table. */
type ProcedureColumn =
  | 'hero_image_url'
  | 'here_now_count'
  | 'is_all_day'
  | 'pulse_score'
  | 'pulse_tier'
  | 'tags';

/** Neither `watch_events` nor `public_event_cards` has these columns now. They are read if a row contains them. */
type ImportedColumn =
  | 'content_visibility'
  | 'curator_name'
  | 'district_key'
  | 'event_scale_bucket'
  | 'event_status'
  | 'goingCount'
  | 'hereNowCount'
  | 'hidden'
  | 'influencer_bait_score'
  | 'interestedCount'
  | 'interested_count'
  | 'is_hidden'
  | 'is_private'
  | 'language_tags'
  | 'last_pulse_at'
  | 'localness_score'
  | 'maybeCount'
  | 'micro_area_key'
  | 'moderation_status'
  | 'private'
  | 'pulse_count'
  | 'recent_checkins_count'
  | 'recent_pulse_count'
  | 'report_count'
  | 'rsvpCount'
  | 'rsvp_count'
  | 'scene_tags'
  | 'search_tags'
  | 'source_quality_score';

/**
 * An event's row from `watch_events`, its public view or a feed procedure.
 *
 * Each source returns different columns, and imports don't always use the right types. So any column may be missing,
 * null or of another type. Read it with the parsers in `rowValues`.
 */
export type WatchEventRow = {
  readonly [Column in TableColumn | RelatedRows | ProcedureColumn | ImportedColumn]?: unknown;
};

export function firstWatchPlace(row: WatchEventRow): JsonObject | undefined {
  return firstEmbeddedRecord(row.watch_places);
}

export function resolveWatchEventCityKey(row: WatchEventRow): string | undefined {
  return parseOptionalString(row.city_key) ?? parseOptionalString(firstWatchPlace(row)?.city_key);
}

export function isFestivalRow(row: WatchEventRow): boolean {
  return isDiscoveryFestivalHub({
    isFestivalHub: row.is_festival_hub === true,
    discoveryEntityKind: parseOptionalString(row.discovery_entity_kind),
  });
}
