/*
 * Decides whether an event row may appear in public lists, and reports the first reason against
 * it. The official and the public filter share the checks of visibility, review and end time, and
 * then look for titles and venues that are really page text or dates. The public filter goes on to
 * status, city, duplicates and place. Browsing uses a separate and looser set of rules. Since the
 * first failure is returned, the order of the checks decides which reason a caller sees.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';

import { pickString } from '../rowValues';
import { firstWatchPlace, resolveWatchEventCityKey, type WatchEventRow } from '../watchEventRow';
import { isDateTimeOnlyText } from './dateTimeOnlyText';
import { pickCreateVisibilityFromRow, readRowWord } from './eventVisibility';

type SharedRejectReason = 'visibility_not_public' | 'review_status_not_approved' | 'expired_ends_at';
type JunkRejectReason = 'junk_parser_title' | 'title_datetime_only' | 'venue_datetime_only';

export type OfficialEventSafetyRejectReason = SharedRejectReason | JunkRejectReason;

export type PublicFilterRejectReason =
  | SharedRejectReason
  | 'junk_row'
  | 'status_not_public'
  | 'missing_city_key'
  | 'duplicate_event'
  | 'dedupe_merged_or_archived'
  | 'place_not_active';

export interface SafetyOptions {
  nowMs?: number;
  allowExpired?: boolean;
}

interface PublicFilterOptions extends SafetyOptions {
  requireCityKey?: boolean;
}

/**
 * Compared with the whole title after trimming and lowering, so entries must be in lower case.
 * "Featured" is refused, but a longer title that starts with it isn't.
 */
const JUNK_PARSER_TITLES = new Set([
  'end date',
  'keyword/terms',
  'when:',
  'featured',
  'featured events',
  'posts navigation',
  'prev',
  'next',
  'see details',
  '© 2026',
]);
const NEVER_PUBLIC_STATUSES = new Set(['deleted', 'hidden', 'removed', 'cancelled', 'draft']);
const RETIRED_DEDUPE_STATUSES = new Set(['merged', 'archived']);
const UNBROWSABLE_STATUSES = new Set([
  'draft',
  'cancelled',
  'private',
  'deleted',
  'hidden',
  'pending_review',
  'needs_review',
]);
const UNREVIEWED_STATES = new Set(['pending_review', 'needs_review', 'needs_city_review', 'user_submitted']);

function getSharedRejectReason(row: WatchEventRow, options: SafetyOptions): SharedRejectReason | null {
  if (trimToLowerCase(row.visibility) !== 'public') return 'visibility_not_public';
  // A missing or blank review status counts as approved, unlike a missing visibility above.
  if ((trimToLowerCase(row.review_status) || 'approved') !== 'approved') return 'review_status_not_approved';
  if (options.allowExpired) return null;
  const endMs = parseInstant(row.ends_at);
  // A row without a readable end doesn't expire, and neither does one that ends exactly now.
  return endMs !== null && endMs < (options.nowMs ?? currentTime()) ? 'expired_ends_at' : null;
}

function getJunkRejectReason(row: WatchEventRow): JunkRejectReason | null {
  const title = trimToLowerCase(row.title);
  if (JUNK_PARSER_TITLES.has(title)) return 'junk_parser_title';
  if (isDateTimeOnlyText(title)) return 'title_datetime_only';
  // Only the first of these names that is filled in gets tested. A date in the place's name goes
  // unnoticed if the row has a venue or city name.
  const venue = pickString(row.venue_name, row.city_name, firstWatchPlace(row)?.name);
  return venue && isDateTimeOnlyText(venue) ? 'venue_datetime_only' : null;
}

export function getOfficialEventSafetyRejectReason(
  row: WatchEventRow,
  options: SafetyOptions = {},
): OfficialEventSafetyRejectReason | null {
  return getSharedRejectReason(row, options) ?? getJunkRejectReason(row);
}

export function getWatchEventPublicFilterRejectReason(
  row: WatchEventRow,
  options: PublicFilterOptions = {},
): PublicFilterRejectReason | null {
  const shared = getSharedRejectReason(row, options);
  if (shared) return shared;
  // The separate junk reasons become one here. `getOfficialEventSafetyRejectReason` keeps them
  // apart.
  if (getJunkRejectReason(row)) return 'junk_row';

  // `getSharedRejectReason` accepts " public " with spaces. The backend never writes it like that, so reject it here.
  if (readRowWord(row.visibility) !== 'public') return 'visibility_not_public';
  // A deletion time is enough to refuse the row, even if its status still looks public.
  if (NEVER_PUBLIC_STATUSES.has(readRowWord(row.status) ?? '') || row.deleted_at) return 'status_not_public';
  // Stricter than the shared check, because `readRowWord` doesn't trim: " approved " with spaces
  // passed there and is refused here.
  if ((readRowWord(row.review_status) ?? 'approved') !== 'approved') return 'review_status_not_approved';
  // The city key is required unless the caller turns this off. A blank key in the row can be made
  // up for by the key of its place.
  if ((options.requireCityKey ?? true) && !resolveWatchEventCityKey(row)) return 'missing_city_key';
  if (row.duplicate_of_event_id) return 'duplicate_event';
  if (RETIRED_DEDUPE_STATUSES.has(readRowWord(row.dedupe_status) ?? '')) return 'dedupe_merged_or_archived';

  const placeStatus = firstWatchPlace(row)?.submission_status;
  // A row without a place, or whose place has no status, passes. The comparison is exact, so
  // "Active" would be refused.
  return placeStatus && placeStatus !== 'active' ? 'place_not_active' : null;
}

export function isPublicDiscoveryWatchEventRow(row: WatchEventRow, options?: PublicFilterOptions): boolean {
  return getWatchEventPublicFilterRejectReason(row, options) === null;
}

export function getWorldCupSurfaceFilterRejectReason(row: WatchEventRow): 'not_world_cup_relevant' | null {
  // `== null` covers undefined too. A match id is enough by itself, and so is the flag, but only
  // as a real `true`.
  return row.match_id == null && row.is_world_cup_event !== true ? 'not_world_cup_relevant' : null;
}

/** Unlike the public filter, accepts rows with missing columns. */
export function isPublicBrowseBackendEventRow(row: WatchEventRow): boolean {
  // A missing word is in neither set, and visibility falls back to public, which is why an empty
  // row passes. `event_status` and `moderation_status` are read only if the column before them
  // isn't a text.
  return (
    !UNBROWSABLE_STATUSES.has(readRowWord(row.status, row.event_status) ?? '') &&
    row.is_hidden !== true &&
    row.hidden !== true &&
    !UNREVIEWED_STATES.has(readRowWord(row.review_status, row.moderation_status) ?? '') &&
    pickCreateVisibilityFromRow(row) === 'public'
  );
}
