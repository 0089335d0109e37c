import { firstNonBlank, trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isRecord, readNumeric, readRecord, readStringList, type UnknownRecord } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import {
  formatVenueNameWithSpace,
  isGenericMetroLabel,
  isPlaceholderVenueName,
} from '@/domain/events/labels/venueNames';
import { resolveEventTrustBadge } from '@/domain/events/trust/trustBadge';
import { resolveWatchEventVenueTrustSignals } from '@/domain/events/trust/venueTrust';
import { firstWatchPlace, isFestivalRow, type WatchEventRow } from '@/domain/events/watchEventRow';
import { parsePulsePlaceCoordinates } from '@/domain/places/placeDistance';

import { isDeleted, isWithdrawn } from '../liveStatus';
import { derivePulseHeatFlags, isCanonicalPulse, NO_HEAT, UNAVAILABLE_PULSE_SCORE } from '../pulseScore';
import { normalizePulseCategory, normalizePulseVerificationStatus, type PulseCard } from './pulseCard';
import { normalizePulseCounts, type PulseCounts, readCount } from './pulseCounts';

function readVenueName(row: WatchEventRow, place: UnknownRecord): string {
  const plain =
    firstNonBlank(place.name, row.display_venue_name, row.venue_name, row.source_venue_name) ?? '';
  const name =
    formatVenueNameWithSpace(plain, trimToNull(readRecord(row.source_payload).venue_space)) || plain;
  return isPlaceholderVenueName(name) ? '' : name;
}

function readCity(row: WatchEventRow, place: UnknownRecord): string {
  const city = firstNonBlank(place.city_name, row.city_name) ?? '';
  return isGenericMetroLabel(city) || isPlaceholderVenueName(city) ? '' : city;
}

function readTrust(row: WatchEventRow, place: UnknownRecord, { goingCount, hereNowCount }: PulseCounts) {
  const verification = {
    verificationStatus: trimToNull(row.verification_status),
    venueVerifiedAt: trimToNull(row.venue_verified_at),
    officialVerifiedAt: trimToNull(row.official_verified_at),
  };
  const venue = resolveWatchEventVenueTrustSignals({
    ...verification,
    place: {
      verification: trimToNull(place.verification),
      verificationStatus: trimToNull(place.verification_status),
      verificationLevel: readNumeric(place.verification_level),
    },
  });
  const trustBadge = resolveEventTrustBadge({
    ...verification,
    ...venue,
    goingCount,
    hereNowCount,
    status: trimToNull(row.status),
    reviewStatus: trimToNull(row.review_status),
    trustBadge: trimToNull(row.trust_badge),
    communityConfirmedAt: trimToNull(row.community_confirmed_at),
    source: trimToNull(row.source),
    sourceName: trimToNull(row.source_name),
  });
  return {
    trustBadge: trustBadge ?? undefined,
    verificationStatus: normalizePulseVerificationStatus(
      venue.venueVerified ? 'venue_verified' : row.verification_status,
    ),
  };
}

function readHeat(row: WatchEventRow, { pulseScore, hasSocialSignal, ...counts }: PulseCounts) {
  if (!hasSocialSignal && !pulseScore.tier) return NO_HEAT;
  return derivePulseHeatFlags({
    ...row,
    ...counts,
    pulseScore: pulseScore.value,
    pulseTier: pulseScore.tier,
    pulseScoreSource: pulseScore.source,
  });
}

/** The event's own page sets `includeRestrictedVisibility`, because hosts and guests may open a private event. */
export function mapWatchEventWithPlaceToPulseCard(
  row: WatchEventRow,
  { includeRestrictedVisibility = false } = {},
): PulseCard | null {
  const id = trimToNull(row.id);
  if (!id || (includeRestrictedVisibility ? isWithdrawn(row) : isDeleted(row))) return null;

  const place = firstWatchPlace(row) ?? {};
  const counts = normalizePulseCounts(row);
  const title = trimToNull(row.title) ?? 'Watch event';
  const venueName = readVenueName(row, place);
  const placeImageUrl = firstNonBlank(place.hero_image_url, place.image_url) ?? undefined;
  const tags = [...readStringList(row.vibe_tags), ...readStringList(row.feature_tags)];

  return {
    ...readHeat(row, counts),
    ...readTrust(row, place, counts),
    id: `event_${id}`,
    eventId: id,
    backendEventId: isUuid(id) ? id : undefined,
    title,
    category: normalizePulseCategory(row.event_category),
    tags: tags.length > 0 ? tags : undefined,
    activityText: trimToNull(row.description) ?? joinLine(title, venueName),
    isWorldCup: row.is_world_cup_event === true,
    isFestivalHub: isFestivalRow(row),

    imageUrl: trimToEmpty(row.image_url),
    venueImageUrl: placeImageUrl,
    placeImageUrl,
    fallbackImageKey: trimToNull(row.fallback_image_key),
    sourcePayload: isRecord(row.source_payload) ? row.source_payload : null,

    venueName,
    venueId: firstNonBlank(place.id, row.watch_place_id) ?? undefined,
    city: readCity(row, place),
    cityKey: trimToUndefined(row.city_key),
    coordinates: parsePulsePlaceCoordinates(place.lat ?? row.lat, place.lng ?? row.lng),

    createdAt: trimToUndefined(row.created_at),
    timeZone: trimToUndefined(row.timezone),
    startsAt: trimToUndefined(row.starts_at),
    endsAt: trimToUndefined(row.ends_at),
    previousStartsAt: trimToUndefined(row.previous_starts_at),
    backendStatus: trimToUndefined(row.status),
    visibility: trimToUndefined(row.visibility),

    hereNowCount: counts.hereNowCount,
    goingCount: counts.goingCount,
    interestedCount: counts.interestedCount,
    viewCount: counts.viewCount,
    likeCount: readCount(row.like_count),
    commentCount: readCount(row.comment_count),
    repostCount: readCount(row.repost_count),
    pulseScore: isCanonicalPulse(counts.pulseScore) ? counts.pulseScore : { ...UNAVAILABLE_PULSE_SCORE },

    sourceType: 'backend_event',
    sourceUrl: trimToUndefined(row.source_url),
    sourceName: trimToUndefined(row.source_name),
    ticketUrl: trimToUndefined(row.ticket_url),
    localPick: row.local_pick === true || undefined,
    curatorPick: row.curator_pick === true || undefined,
    organizerId: trimToUndefined(row.organizer_id),
    organizerName: trimToUndefined(row.organizer_name),
    hostUserId: firstNonBlank(row.created_by, place.created_by) ?? undefined,
  };
}
