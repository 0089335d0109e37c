import { firstNonBlank, trimToUndefined } from '@/core/text/trim';
import { readStringList } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { isAllDayEvent } from '@/domain/events/time/allDayEvent';
import { isDiscoveryFestivalHub } from '@/domain/events/time/eventTimeStatus';
import { resolveEventTrustBadge } from '@/domain/events/trust/trustBadge';
import { hasTrustedEventCounts, resolveTrustedDisplayCounts } from '@/domain/events/trust/trustedCounts';
import { parsePulsePlaceCoordinates } from '@/domain/places/placeDistance';
import { sanitizePulseEventCardForReviewDisplay } from '@/domain/sports/reviewSafe/eventDisplay';

import { derivePulseHeatFlags, NO_HEAT, resolveCardPulseScore } from '../pulseScore';
import { isPublicPulseRenderable, reconcilePulseCardLiveState } from './cardLiveState';
import { normalizePulseCategory, type PulseCard } from './pulseCard';

/** `cityKey` is the fallback for an event without a city key. */
type Options = { cityKey?: string | null };

function readPeopleAndPulse(event: DiscoveryEvent) {
  const { going, maybe, hereNow } = resolveTrustedDisplayCounts(event);
  const people = { goingCount: going, interestedCount: maybe, hereNowCount: hereNow };
  const pulseScore = resolveCardPulseScore(
    { ...people, startsAt: event.startTime, isLive: event.status === 'live_now' },
    { score: event.pulseScore, tier: event.pulseTier },
    event,
  );
  const heat = derivePulseHeatFlags({
    ...people,
    pulseScore: pulseScore.value,
    pulseTier: event.pulseTier,
    pulseScoreSource: pulseScore.source,
  });
  return { ...people, ...(pulseScore.source ? heat : NO_HEAT), pulseScore };
}

export function mapDiscoveryEventToPulseCard(event: DiscoveryEvent, { cityKey }: Options = {}): PulseCard {
  const { venue } = event;
  const payload = event.sourcePayload ?? {};
  const isFromBackend = hasTrustedEventCounts(event);
  const pulse = readPeopleAndPulse(event);
  const verificationStatus = venue.verified ? 'venue_verified' : 'unverified';
  const trustBadge = resolveEventTrustBadge({
    status: 'published',
    trustBadge: event.trustBadge,
    verificationStatus,
    venueVerified: venue.verified,
    source: event.source,
    goingCount: pulse.goingCount,
    hereNowCount: pulse.hereNowCount,
  });

  const card: PulseCard = {
    ...pulse,
    id: `disc_${event.id}`,
    eventId: event.id,
    backendEventId: isFromBackend ? (event.backendEventId ?? event.id) : undefined,
    title: event.title,
    category: normalizePulseCategory(event.category),
    displayCategory: event.category,
    tags: event.tags.length > 0 ? event.tags : undefined,
    activityText: event.description ?? joinLine(event.title, venue.name),
    isWorldCup:
      payload.is_world_cup_event === true ||
      ['watch_party', 'fan_zone'].includes(event.category) ||
      undefined,
    isFestivalHub: isDiscoveryFestivalHub(event) || undefined,

    imageUrl: event.image,
    venueImageUrl: trimToUndefined(venue.image),
    placeImageUrl: trimToUndefined(venue.image),
    fallbackImageKey: trimToUndefined(payload.fallback_image_key),
    sourcePayload: event.sourcePayload ?? undefined,

    venueName: venue.name,
    venueId: trimToUndefined(event.watchPlaceId) ?? venue.id,
    city: venue.location.city,
    cityKey: firstNonBlank(event.cityKey, cityKey) ?? undefined,
    coordinates: parsePulsePlaceCoordinates(...venue.location.coordinates),

    createdAt: trimToUndefined(payload.created_at),
    updatedAt: event.updatedAt,
    startsAt: event.startTime,
    endsAt: event.endTime,
    previousStartsAt: trimToUndefined(payload.previous_starts_at),
    isAllDay: isAllDayEvent(event) || undefined,
    backendStatus: trimToUndefined(payload.watch_event_status) ?? event.status,
    visibility: trimToUndefined(payload.visibility),
    deletedAt: trimToUndefined(payload.deleted_at),

    viewCount: 0,
    verificationStatus,
    trustBadge: trustBadge ?? undefined,
    sourceType: isFromBackend ? 'backend_event' : 'seeded_event',
    sourceUrl: event.sourceUrl,
    sourceName: event.sourceName,
    ticketUrl: event.ticketUrl,
    localPick: event.localPick || undefined,
    curatorPick: event.curatorPick || undefined,
    organizerId: event.organizerId,
    organizerName: event.organizerName,
    hostUserId: trimToUndefined(payload.created_by),
    sceneIds: event.sceneIds && readStringList(event.sceneIds),
  };
  return reconcilePulseCardLiveState(sanitizePulseEventCardForReviewDisplay(card));
}

export function mapDiscoveryEventsToPulseCards(
  events: readonly DiscoveryEvent[],
  options?: Options,
): PulseCard[] {
  return events.map((event) => mapDiscoveryEventToPulseCard(event, options)).filter(isPublicPulseRenderable);
}
