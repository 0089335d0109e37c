/*
 * Turns events, pulse cards and map pins into one flat record, so that `rankScore.ts` can score
 * all three with the same formula. Each converter fills just the fields that its source has, and
 * the scorer has a fallback for the rest: a missing count adds nothing, and an unknown start time
 * or position gets a fixed value. The sources differ in ways that affect the score: the trust and
 * localness scores come from events, while `rankBoost` and `liveSession` come from pulse cards.
 */
import type { LatLng } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import { isFiniteNumber, readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isDiscoveryFestivalHub } from '@/domain/events/time/eventTimeStatus';
import type { LiveSessionProof } from '@/domain/events/time/liveWindows';
import { readTargetCoordinates } from '@/domain/geography/location/coordinates';
import { isLiveSceneMapPin } from '@/domain/map/pins/mapPin';

import { memoizeByObject } from '../memoizeByObject';
import type { RankableMapPin, RankablePulseCard } from '../rankables';

type MaybeNumber = number | null;

/** The common form of an event, a pulse card or a map pin, so that their scores can be compared. */
export interface DiscoveryRankCandidate {
  id: string;
  title: string;
  startTime?: MaybeText;
  endTime?: MaybeText;
  isFestivalHub?: boolean;
  isLive?: boolean;
  /**
   * Its presence proves nothing by itself. The scorer passes it to `isProvenLiveSession` together
   * with the current time, and treats the candidate as broadcasting only if that agrees.
   */
  liveSession?: LiveSessionProof;
  goingCount?: MaybeNumber;
  hereNowCount?: MaybeNumber;
  maybeCount?: MaybeNumber;
  viewCount?: MaybeNumber;
  coordinates?: LatLng | null;
  cityKey?: MaybeText;
  cityName?: MaybeText;
  neighborhood?: MaybeText;
  venueName?: MaybeText;
  venueId?: MaybeText;
  venueVerified?: boolean;
  category?: MaybeText;
  tags?: readonly string[];
  localnessScore?: number;
  trustScore?: number;
  sourceQualityScore?: number;
  influencerBaitScore?: number;
  organizerId?: MaybeText;
  organizerName?: MaybeText;
  watchPlaceId?: MaybeText;
  teamCodes?: readonly string[];
  pulseScore?: MaybeNumber;
  /**
   * In points of the final score, not in the 0 to 1 scale of the parts: a boost of 5 is worth as
   * much as 0.05 of the blended score.
   */
  rankBoost?: MaybeNumber;
  sourceName?: MaybeText;
  status?: MaybeText;
  visibility?: MaybeText;
  deletedAt?: MaybeText;
}

/**
 * Memoized on the event object, so replace an event instead of changing it in place; otherwise its
 * old candidate can still be scored.
 */
export const eventToDiscoveryRankCandidate = memoizeByObject(
  (event: DiscoveryEvent): DiscoveryRankCandidate => {
    const { venue, sourcePayload } = event;
    // The status in the payload wins over the event's own. `isLive` below accepts either of them,
    // so a payload status of "postponed" on an event that is "live_now" gives a postponed
    // candidate that still counts as live.
    const status = readString(sourcePayload?.watch_event_status) ?? event.status;
    return {
      id: event.id,
      title: event.title,
      startTime: event.startTime,
      endTime: event.endTime,
      isFestivalHub: isDiscoveryFestivalHub(event),
      isLive: status === 'live_now' || event.status === 'live_now',
      goingCount: event.goingCount,
      hereNowCount: event.hereNowCount,
      maybeCount: event.maybeCount,
      viewCount: 0,
      coordinates: readTargetCoordinates(...venue.location.coordinates),
      cityKey: event.cityKey,
      cityName: venue.location.city,
      venueName: venue.name,
      venueId: venue.id,
      venueVerified: venue.verified || event.verifiedVenue,
      category: event.category,
      tags: [...event.tags, ...(event.vibeTags ?? [])],
      localnessScore: event.localnessScore,
      trustScore: event.trustScore,
      sourceQualityScore: event.sourceQualityScore,
      influencerBaitScore: event.influencerBaitScore,
      organizerId: event.organizerId,
      organizerName: event.organizerName,
      watchPlaceId: event.watchPlaceId,
      teamCodes: event.teamCodes,
      pulseScore: event.pulseScore,
      sourceName: event.sourceName,
      status,
      visibility: readString(sourcePayload?.visibility),
      deletedAt: readString(sourcePayload?.deleted_at),
    };
  },
);

/**
 * Prefers the id of the card's event, because the scorer looks for this id among the member's
 * saved events; an empty `eventId` falls back to the card's own id. `liveSession` is an object
 * even if the card has none of its three values.
 */
export function pulseCardToDiscoveryRankCandidate(card: RankablePulseCard): DiscoveryRankCandidate {
  return {
    id: card.eventId || card.id,
    title: card.title,
    startTime: card.startsAt,
    endTime: card.endsAt,
    isLive: card.isLive,
    liveSession: {
      sessionStatus: card.liveStatus,
      lastHeartbeatAt: card.lastHeartbeatAt,
      startedAt: card.liveSessionStartedAt,
    },
    goingCount: card.goingCount,
    hereNowCount: card.hereNowCount,
    viewCount: card.viewCount,
    coordinates: card.coordinates ?? null,
    cityKey: card.cityKey,
    cityName: card.city,
    neighborhood: card.neighborhood,
    venueName: card.venueName,
    venueId: card.venueId,
    category: card.category,
    tags: card.tags,
    organizerId: card.organizerId,
    pulseScore: card.pulseScore?.value,
    rankBoost: card.rankBoost,
    sourceName: card.sourceName,
    status: card.backendStatus,
    visibility: card.visibility,
    deletedAt: card.deletedAt,
  };
}

/**
 * A pin stands for a place, so its venue name is also its title. It has no end time or status to
 * pass on. Coordinates need both numbers, since half a position can't be measured; with null, the
 * scorer compares cities instead.
 */
export function mapPinToDiscoveryRankCandidate(pin: RankableMapPin): DiscoveryRankCandidate {
  const { lat, lng } = pin;
  return {
    id: pin.id,
    title: pin.venueName,
    startTime: pin.startsAt,
    isLive: isLiveSceneMapPin(pin),
    goingCount: pin.goingCount,
    hereNowCount: pin.hereNowCount,
    maybeCount: pin.maybeCount,
    coordinates: isFiniteNumber(lat) && isFiniteNumber(lng) ? { lat, lng } : null,
    cityKey: pin.cityKey,
    cityName: pin.cityName,
    venueName: pin.venueName,
    venueVerified: pin.verification === 'official_source' || (pin.verificationLevel ?? 0) >= 2,
    category: pin.primaryEventCategory,
    tags: pin.vibeTags,
  };
}
