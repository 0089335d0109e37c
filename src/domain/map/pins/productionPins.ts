/*
 * Keeps places, events and pins that don't belong on the production map from being shown. Places
 * are judged by lifecycle, name and venue type, and events by source quality and title. The event
 * sheet applies the event rules again and logs why it refuses one.
 */
import { trimToLowerCase } from '@/core/text/trim';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  hasPublicPinLifecycle,
  isJunkWatchPlaceName,
  isVerifiedActivePublicPinPlace,
  toVisibilityRow,
} from '@/domain/places/placeVisibility';
import { isSuspiciousEventDisplayTitle } from '@/domain/places/text/placeNameSafety';
import { shouldSuppressPlaceFromProductionMap } from '@/domain/places/text/safePlaceNames';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { renderMatchdayUserCopy } from '@/domain/sports/reviewSafe/gates';

import { logMapCardFakeEventSuppressed, logMapCardMissingRealName } from '../mapTrace';
import { type EventSourceQuality, isEventMapPin, isWatchSpotMapPin, type MapPin } from './mapPin';
import { isNonProductionQuality, resolveEventSourceQuality } from './sourceQuality';

const NON_PUBLIC_VENUE_TYPES = new Set([
  'home',
  'residence',
  'private',
  'office',
  'coworking',
  'parking',
  'transit',
  'bus_stop',
  'train_station',
]);

export function isNonPublicVenueType(venueType: string | null | undefined): boolean {
  // The set is in lower case, so the venue type is normalised before the lookup.
  return NON_PUBLIC_VENUE_TYPES.has(trimToLowerCase(venueType));
}

/** `placeRelevance.ts` has a function with the same name but other rules. */
export function filterLaunchQualityWatchPlaces(places: readonly WatchPlace[]): WatchPlace[] {
  return places.filter((place) => {
    const row = toVisibilityRow(place);
    // Lifecycle and name can't be outweighed. A non-public venue type can: a "parking" place stays
    // if it counts as a verified, active public place.
    if (!hasPublicPinLifecycle(row) || isJunkWatchPlaceName(place.name)) return false;
    return !isNonPublicVenueType(place.venueType) || isVerifiedActivePublicPinPlace(row);
  });
}

export function isRealProductionMapEvent(event: DiscoveryEvent): boolean {
  return (
    !isNonProductionQuality(resolveEventSourceQuality(event)) && !isSuspiciousEventDisplayTitle(event.title)
  );
}

export function filterProductionMapEvents(
  events: readonly DiscoveryEvent[],
  { allowSynthetic = false } = {},
): DiscoveryEvent[] {
  // Both branches return a new array, so callers can change the result without touching `events`.
  return allowSynthetic ? [...events] : events.filter(isRealProductionMapEvent);
}

export function isProductionMapEventPin(pin: MapPin): boolean {
  // An event pin without a `sourceQuality` passes, because undefined isn't a non-production
  // quality.
  return !isEventMapPin(pin) || !isNonProductionQuality(pin.sourceQuality);
}

export function filterProductionMapPins(pins: readonly MapPin[]): MapPin[] {
  return pins.filter((pin) =>
    isWatchSpotMapPin(pin)
      ? !shouldSuppressPlaceFromProductionMap({ name: pin.venueName, itemId: pin.placeId })
      : isProductionMapEventPin(pin),
  );
}

export function resolveProductionEventTitle(
  event: Pick<DiscoveryEvent, 'id' | 'title' | 'source'>,
): string | null {
  // The title is checked after rendering, so the check sees the text that users would see.
  const title = renderMatchdayUserCopy(event.title.trim());
  if (!isSuspiciousEventDisplayTitle(title)) return title;
  logMapCardMissingRealName({
    itemId: event.id,
    source: event.source,
    reason: 'missing_or_suspicious_event_title',
  });
  return null;
}

/**
 * Returns the first reason that applies, so the order decides what is logged.
 */
function findEventSheetRefusal(event: DiscoveryEvent, quality: EventSourceQuality): string | null {
  if (quality === 'synthetic' || quality === 'mock') return 'synthetic_or_mock';
  if (isSuspiciousEventDisplayTitle(event.title)) return 'suspicious_title';
  // Only "fallback" can still match here, as "synthetic" and "mock" have returned above.
  if (isNonProductionQuality(quality)) return 'not_production_event';
  // The raw title has passed by now, but its rendered form can still fail. In that case
  // `resolveProductionEventTitle` writes its own log entry as well as the one from the caller.
  return resolveProductionEventTitle(event) === null ? 'suspicious_or_missing_title' : null;
}

export function shouldRenderMapPinAsEventSheet(event: DiscoveryEvent | null | undefined): boolean {
  // A missing event is refused without a log entry.
  if (!event) return false;
  const sourceQuality = resolveEventSourceQuality(event);
  const reason = findEventSheetRefusal(event, sourceQuality);
  if (reason) logMapCardFakeEventSuppressed({ eventId: event.id, title: event.title, sourceQuality, reason });
  return reason === null;
}
