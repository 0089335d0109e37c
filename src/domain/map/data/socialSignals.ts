/*
 * Adds social and activity signals to the map's pins. enrichMapPins passes the pins through one
 * step after another and works out from the events which places are trending, communal or chill.
 * The friends at each venue are counted beforehand by aggregateFriendsGoingByVenue and handed in.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import {
  enrichMapPinsWithChillSignal,
  enrichMapPinsWithCommunitySignal,
  enrichMapPinsWithFriendsGoing,
  enrichMapPinsWithGatheringSignal,
  enrichMapPinsWithTrendingSignal,
} from '../lenses/signalEnrichment';
import {
  buildChillPlaceIdSet,
  buildCommunityPlaceIdSet,
  buildTrendingPlaceIdSet,
  type TrendingPlaceSignal,
} from '../lenses/signalEvents';
import { type MapPin, pinHasChip } from '../pins/mapPin';

export type VenueEvent = { id: string; venueId?: string | null };

/** For each venue, counts the people whom the member follows and who are going to an event there. */
export type FriendsGoingCounts = ReadonlyMap<string, number>;

export function aggregateFriendsGoingByVenue(
  rsvps: readonly { userId: string; eventId: string }[],
  events: readonly VenueEvent[],
): FriendsGoingCounts {
  const venueIds = new Map(events.map(({ id, venueId }) => [id, venueId]));
  const people = new Map<string, Set<string>>();
  for (const { userId, eventId } of rsvps) {
    const venueId = venueIds.get(eventId);
    // The set holds a person once, however many replies they have for the venue. Replies to an
    // event that isn't in the list, or has no venue, are skipped.
    if (venueId) people.set(venueId, (people.get(venueId) ?? new Set<string>()).add(userId));
  }
  return new Map([...people].map(([venueId, userIds]) => [venueId, userIds.size]));
}

/** `livePlaceIds` are the places with a session that has a fresh heartbeat. */
export function enrichMapPinsWithLiveSessions(pins: MapPin[], livePlaceIds: ReadonlySet<string>): MapPin[] {
  // Returns the same array when no place is live, so a comparison by reference sees no change.
  if (livePlaceIds.size === 0) return pins;
  // Changed pins are copies, so the caller's pins keep their tags. The new tag goes first:
  // ['Jazz'] becomes ['Live now', 'Jazz'].
  return pins.map((pin) =>
    livePlaceIds.has(pin.placeId) && !pinHasChip(pin, 'Live now')
      ? { ...pin, chipTags: ['Live now', ...pin.chipTags] }
      : pin,
  );
}

export function enrichMapPins(
  pins: MapPin[],
  signals: {
    events: readonly DiscoveryEvent[];
    friendsGoing: FriendsGoingCounts;
    livePlaceIds: ReadonlySet<string>;
    trending: readonly TrendingPlaceSignal[];
  },
): MapPin[] {
  // Each step receives the pins as the step before left them, so a tag added early is visible to
  // the later ones. Moving a step may therefore change the result.
  const live = enrichMapPinsWithLiveSessions(pins, signals.livePlaceIds);
  const social = enrichMapPinsWithGatheringSignal(enrichMapPinsWithFriendsGoing(live, signals.friendsGoing));
  const trendingPlaceIds = buildTrendingPlaceIdSet({
    events: signals.events.map(({ id, venue }) => ({ id, venueId: venue.id })),
    signals: signals.trending,
  });
  const trending = enrichMapPinsWithTrendingSignal(social, trendingPlaceIds);
  const communal = enrichMapPinsWithCommunitySignal(trending, buildCommunityPlaceIdSet(signals.events));
  return enrichMapPinsWithChillSignal(communal, buildChillPlaceIdSet(signals.events));
}
