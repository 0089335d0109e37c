/*
 * Reads the verification fields of a place and sums them up as venue and partner signals for an
 * event. Places may carry their proof in either of two text fields or as a level, so each check
 * looks at more than one field. A missing place fails the checks.
 */
import { trimToLowerCase } from '@/core/text/trim';

import { pickString } from '../rowValues';

export interface PlaceVerification {
  verification?: string | null;
  verificationStatus?: string | null;
  verificationLevel?: number | null;
}

type MaybePlace = PlaceVerification | null | undefined;

const OFFICIAL_VERIFICATIONS = new Set(['official_source', 'official_fan_zone']);
const VERIFIED_WORDS = new Set(['venue_verified', 'verified']);

export function isOfficialFanZonePlace(place: MaybePlace): boolean {
  return (
    OFFICIAL_VERIFICATIONS.has(trimToLowerCase(place?.verification)) ||
    trimToLowerCase(place?.verificationStatus) === 'official'
  );
}

export function isPartnerWatchPlace(place: MaybePlace): boolean {
  return (
    trimToLowerCase(place?.verification) === 'partner' ||
    trimToLowerCase(place?.verificationStatus) === 'partner'
  );
}

/**
 * A level of 2 or more is enough without any matching word. An official source counts as a
 * verified venue too.
 */
export function isVenueVerifiedWatchPlace(place: MaybePlace): boolean {
  const verification = trimToLowerCase(place?.verification);
  return (
    VERIFIED_WORDS.has(verification) ||
    verification === 'official_source' ||
    VERIFIED_WORDS.has(trimToLowerCase(place?.verificationStatus)) ||
    (place?.verificationLevel ?? 0) >= 2
  );
}

/**
 * The event's own dates and status can prove the venue even if the place has no proof. The partner
 * signal comes from the place alone, so an event status of "partner" doesn't set it.
 */
export function resolveWatchEventVenueTrustSignals(event: {
  place?: MaybePlace;
  venueVerifiedAt?: string | null;
  officialVerifiedAt?: string | null;
  verificationStatus?: string | null;
}): { venueVerified: boolean; partnerSpot: boolean } {
  const status = trimToLowerCase(event.verificationStatus);
  return {
    venueVerified:
      pickString(event.venueVerifiedAt, event.officialVerifiedAt) !== undefined ||
      status === 'venue_verified' ||
      status === 'official' ||
      isVenueVerifiedWatchPlace(event.place),
    partnerSpot: isPartnerWatchPlace(event.place),
  };
}
