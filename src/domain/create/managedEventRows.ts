import { BRAND_CREATOR_HOST_NAME } from '@i18n/copy/brand';

import { firstNonBlank, trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { nowIso, parseInstant, toIso } from '@/core/time/instants';
import { readNumber, readOneOf, readRecord, readString, readStringList } from '@/core/values/read';
import { pickCreateVisibilityFromRow } from '@/domain/events/access/eventVisibility';
import { normalizeCreateEventCategory } from '@/domain/events/categories/eventCategories';
import { firstEmbeddedRecord } from '@/domain/events/rowValues';
import { mapEventSocialCounts } from '@/domain/events/social/eventSocialCounts';
import { resolveWatchEventSocialCountsFromRow } from '@/domain/events/social/rowCounts';
import { overlayWatchEventListingExtras } from '@/domain/events/time/listingColumns';
import { resolveEventTrustBadge } from '@/domain/events/trust/trustBadge';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { readPlaceImageUrl } from '@/domain/imagery/rowImage';

import type { WorldCupCreateActionId } from './createDraft';
import { resolveVenueTimeZone } from './location/venueTimeZone';
import type { ManagedEvent } from './managedEvent';
import { isAwaitingManagedReview, resolveManagedStatus } from './managedStatus';
import { readCreateSourcePayloadExtras } from './sourcePayloadExtras';
import { UNTITLED_EVENT } from './untitledEvent';
import {
  FAN_MEETUP_EVENT_CATEGORY,
  USER_CREATED_WATCH_EVENT_SOURCE,
  WORLD_CUP_VENUE_PROMO_EVENT_CATEGORY,
  WORLD_CUP_WATCH_PARTY_EVENT_CATEGORY,
} from './worldCupCreates';

const MEDIA_TYPES = ['image', 'video', 'flyer', 'gif'] as const;

const WORLD_CUP_ACTIONS = new Map<unknown, WorldCupCreateActionId>([
  [WORLD_CUP_WATCH_PARTY_EVENT_CATEGORY, 'watch_party'],
  [FAN_MEETUP_EVENT_CATEGORY, 'fan_meetup'],
  [WORLD_CUP_VENUE_PROMO_EVENT_CATEGORY, 'venue_promo'],
]);

/** Of the events created in the app, only those from World Cup flows have the source "user_created". */
function readWorldCupAction(row: WatchEventRow): WorldCupCreateActionId | undefined {
  return row.source === USER_CREATED_WATCH_EVENT_SOURCE
    ? WORLD_CUP_ACTIONS.get(row.event_category)
    : undefined;
}

/** Rewrites a time in the app's format, so that comparing it with an edited time finds only real changes. */
function readTime(value: unknown): string | undefined {
  const time = parseInstant(value);
  return time === null ? undefined : toIso(time);
}

/** If the event hides its exact location from the public, the row that a host reads still includes it. */
export function mapWatchEventRowToManagedLite(row: WatchEventRow, userId: string): ManagedEvent {
  const id = trimToEmpty(row.id);
  const createdByUserId = trimToUndefined(row.created_by);
  const isUserOwned = createdByUserId === userId;
  const status = resolveManagedStatus(row);
  const { goingCount, hereNowCount } = resolveWatchEventSocialCountsFromRow(row);
  return {
    id: `server_${id}`,
    backendEventId: id,
    title: trimToEmpty(row.title) || UNTITLED_EVENT,
    venueName:
      firstNonBlank(firstEmbeddedRecord(row.event_exact_locations)?.venue_name, row.venue_name) ?? '',
    city: trimToEmpty(row.city_name),
    cityKey: trimToUndefined(row.city_key),
    category:
      readWorldCupAction(row) === 'watch_party'
        ? 'watch_party'
        : normalizeCreateEventCategory(row.event_category, 'community'),
    imageUrl: trimToEmpty(row.image_url),
    venueImageUrl: readPlaceImageUrl(firstEmbeddedRecord(row.watch_places)),
    vibeTags: [],
    startTime: readTime(row.starts_at) ?? nowIso(),
    endTime: readTime(row.ends_at),
    timeZone: trimToUndefined(row.timezone),
    status,
    visibility: pickCreateVisibilityFromRow(row),
    isFull: row.is_full === true,
    approved: row.status === 'published' && !isAwaitingManagedReview(row),
    trustBadge:
      resolveEventTrustBadge({
        status: readString(row.status),
        reviewStatus: readString(row.review_status),
        verificationStatus: readString(row.verification_status),
        trustBadge: readString(row.trust_badge),
        communityConfirmedAt: readString(row.community_confirmed_at),
        officialVerifiedAt: readString(row.official_verified_at),
        venueVerifiedAt: readString(row.venue_verified_at),
        source: readString(row.source),
        sourceName: readString(row.source_name),
        goingCount,
        hereNowCount,
      }) ?? undefined,
    rsvpCount: goingCount,
    hereNowCount,
    socialCounts: mapEventSocialCounts(row),
    creatorName: 'You',
    hostName: BRAND_CREATOR_HOST_NAME,
    createdByUserId,
    eventSource: trimToUndefined(row.source),
    eventSourceName: trimToUndefined(row.source_name),
    isUserOwned,
    isHostedOnly: !isUserOwned,
    detailsLoaded: false,
  };
}

/** The row embeds the fields that are hidden from the public. */
export function mapWatchEventRowToManaged(row: WatchEventRow, userId: string): ManagedEvent {
  const summary = mapWatchEventRowToManagedLite(row, userId);
  const payload = readRecord(row.source_payload);
  const exact = firstEmbeddedRecord(row.event_exact_locations);
  const extras = readCreateSourcePayloadExtras({
    ...payload,
    location: exact?.picked_location ?? payload.location,
    hostNotes: firstEmbeddedRecord(row.event_host_notes)?.notes,
  });
  return {
    ...summary,
    imageUrl: summary.imageUrl || trimToEmpty(payload.mediaUrl),
    description: firstNonBlank(payload.description, row.description) ?? undefined,
    neighborhood: trimToUndefined(payload.neighborhood),
    vibeTags: readStringList(row.vibe_tags),
    mediaType: readOneOf(trimToEmpty(payload.mediaType), MEDIA_TYPES) ?? 'image',
    matchId: trimToUndefined(row.match_id),
    watchPlaceId: trimToUndefined(row.watch_place_id),
    worldCupCreateActionId: readWorldCupAction(row),
    worldCupTeamCode: trimToUndefined(payload.teamCode),
    explicitWorldCupContext: row.is_world_cup_event === true || undefined,
    detailsLoaded: true,
    ...extras,
    ...overlayWatchEventListingExtras(extras, {
      listedCapacity: readNumber(row.listed_capacity),
      rsvpClosesAt: readString(row.rsvp_closes_at),
      cityKey: summary.cityKey,
      timeZone: resolveVenueTimeZone({ ...summary, ...extras }),
    }),
  };
}
