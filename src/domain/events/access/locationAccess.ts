/*
 * Decides how exactly a viewer may see where an event takes place, and writes the location line to
 * match. The event's visibility and the kind of place select a level, and a table turns that level
 * into a test of the viewer, which hosts don't have to pass. Viewers who pass see the venue or
 * address; the others get an area and, at most, a venue name with its street address hidden.
 */
import { trimToEmpty } from '@/core/text/trim';

import { joinLine } from '../labels/displayText';
import { hasHouseNumber, sanitizePublicLocationCopy } from '../labels/streetAddress';
import { parseOptionalString, pickString } from '../rowValues';
import {
  isGuestViewer,
  isHostingViewer,
  resolveEventVisibility,
  type EventAccessSubject,
  type EventViewerAccess,
} from './eventAccess';

type EventLocationVisibility =
  | 'public_exact'
  | 'public_approximate'
  | 'invitees_only'
  | 'attendees_only'
  | 'hosts_only';

export interface EventPlaceContext {
  isVirtual?: boolean;
  isResidential?: boolean;
  venueName?: string | null;
  addressLine?: string | null;
  neighborhood?: string | null;
  city?: string | null;
  region?: string | null;
}

/**
 * Needs a space after the number, so "12 Oak Lane" matches and "9:30 Club" doesn't.
 */
const LEADING_HOUSE_NUMBER = /^\d{1,6}\s+\S/;

/**
 * `Record` makes the compiler demand a test for each new level. The levels that return false still
 * let hosts through, because `canViewExactLocation` asks about hosting first.
 */
const SEES_EXACT_PLACE: Record<EventLocationVisibility, (viewer: EventViewerAccess) => boolean> = {
  public_exact: () => true,
  public_approximate: () => false,
  invitees_only: isGuestViewer,
  attendees_only: (viewer) => viewer.isApprovedAttendee === true,
  hosts_only: () => false,
};

export function looksLikeStreetAddress(text: string | null | undefined): boolean {
  return LEADING_HOUSE_NUMBER.test(trimToEmpty(text));
}

export function inferResidentialLocation(place: {
  watchPlaceId?: string | null;
  venueName?: string | null;
  venueAddress?: string | null;
}): boolean {
  if (parseOptionalString(place.watchPlaceId)) return false;
  return looksLikeStreetAddress(place.venueName) || hasHouseNumber(place.venueAddress ?? '');
}

export function resolveLocationVisibility(
  subject: EventAccessSubject,
  place: EventPlaceContext = {},
): EventLocationVisibility {
  if (place.isVirtual) return 'public_approximate';
  const visibility = resolveEventVisibility(subject);
  // Must come before the check for `unlisted`. Otherwise an invitation to an unlisted event would
  // be enough to see the address of a home.
  if (visibility === 'private' || place.isResidential) return 'attendees_only';
  return visibility === 'unlisted' ? 'invitees_only' : 'public_exact';
}

export function canViewExactLocation(
  subject: EventAccessSubject,
  viewer: EventViewerAccess,
  place?: EventPlaceContext,
): boolean {
  return isHostingViewer(viewer) || SEES_EXACT_PLACE[resolveLocationVisibility(subject, place)](viewer);
}

export function formatAccessAwareLocationLine(
  subject: EventAccessSubject,
  viewer: EventViewerAccess,
  place: EventPlaceContext,
): string {
  const city = pickString(place.city, place.region);
  const neighborhood = parseOptionalString(place.neighborhood);
  if (place.isVirtual) return joinLine('Online', city);

  if (canViewExactLocation(subject, viewer, place)) {
    const name = pickString(place.venueName, place.addressLine);
    if (!name) return joinLine(neighborhood, city);
    return city && name.toLowerCase().includes(city.toLowerCase()) ? name : joinLine(name, city);
  }

  const area = neighborhood ?? city;
  // A venue name isn't shown without an area, even if it contains no address.
  if (!area) return 'Private location';
  const venue = safeVenueName(place.venueName);
  // Next to a venue only the narrower area appears, as in "Loft at [address hidden] · LoDo".
  // Without a venue, the neighborhood and the city are both shown.
  return venue ? joinLine(venue, area) : joinLine(neighborhood, city);
}

function safeVenueName(venueName: string | null | undefined): string {
  const name = parseOptionalString(venueName);
  // A name that begins like an address is dropped whole, and "venue" is only a placeholder. An
  // address further inside a name, as in "Loft at 9 Elm St", is left for
  // `sanitizePublicLocationCopy` to hide.
  if (!name || looksLikeStreetAddress(name) || name.toLowerCase() === 'venue') return '';
  return sanitizePublicLocationCopy(name);
}
