/*
 * Chooses the one trust badge that an event carries and decides who may ask for verification.
 * resolveEventTrustBadge takes the first answer from a fixed order: pending review, proof of
 * verification, the stored badge, guest counts, and last "user_event" for listings that weren't
 * imported. Changing that order changes which badge events show. Statuses are mostly compared in
 * lower case, so entries in the sets, map and patterns here must be lower case as well.
 */
import { trimToLowerCase } from '@/core/text/trim';

import { parseEventTrustBadge, type EventTrustBadge } from './trustBadgeKeys';

export const COMMUNITY_EVENT_GOING_THRESHOLD = 10;
export const COMMUNITY_CONFIRMED_GOING_THRESHOLD = 25;
export const COMMUNITY_CONFIRMED_CHECKIN_THRESHOLD = 5;

interface ListingOrigin {
  userCreated?: boolean | null;
  source?: string | null;
  sourceName?: string | null;
}

export interface TrustBadgeInput extends ListingOrigin {
  status?: string | null;
  reviewStatus?: string | null;
  verificationStatus?: string | null;
  verificationLevel?: number | null;
  officialVerifiedAt?: string | null;
  venueVerifiedAt?: string | null;
  communityConfirmedAt?: string | null;
  partnerSpot?: boolean | null;
  venueVerified?: boolean | null;
  verifiedHost?: boolean | null;
  trustBadge?: string | null;
  goingCount?: number | null;
  rsvpGoingCount?: number | null;
  hereNowCount?: number | null;
  checkinCount?: number | null;
}

/**
 * Anchored at the start, so "manual_entry" matches through its prefix. IMPORT_WORD matches
 * anywhere in a name, as in "city events feed".
 */
const OWN_SOURCE = /^(manual|user|create|community|host|backend|local|mock|seed|world_cup)/;
const IMPORT_WORD = /ticketmaster|eventbrite|seatgeek|dice|shotgun|discovery api|calendar|feed|scrape|import/;
const PENDING_STATUSES = new Set(['pending_review', 'needs_more_info']);
const PENDING_REVIEW_STATUSES = new Set([
  ...PENDING_STATUSES,
  'needs_review',
  'needs_city_review',
  'user_submitted',
]);
/**
 * Compared with the raw status, without trimming or lower-casing.
 */
const UNVERIFIABLE_MANAGED_STATUSES = new Set(['draft', 'needs_review', 'cancelled']);

/**
 * "unverified" and "rejected" have no entry, so they never settle the badge and the lookup moves
 * on to other evidence.
 */
const BADGES_BY_VERIFICATION_STATUS = new Map<string, EventTrustBadge>([
  ['official', 'official_fan_zone'],
  ['partner', 'partner_spot'],
  ['venue_verified', 'venue_verified'],
  ['verified_host', 'verified_host'],
  ['community_confirmed', 'community_confirmed'],
  ['pending', 'verification_pending'],
]);

/**
 * Leaves out the pending badges, "community_event" and "user_event". The set holds unknown values
 * so that the type guard below can test any input.
 */
const DISPLAYABLE_BADGES = new Set<unknown>([
  'community_confirmed',
  'verified_host',
  'venue_verified',
  'partner_spot',
  'official_fan_zone',
]);

/**
 * An explicit userCreated settles the question, and null counts as imported. Only undefined lets
 * the source names decide.
 */
export function isImportedListing({ userCreated, source, sourceName }: ListingOrigin): boolean {
  if (userCreated !== undefined) return userCreated !== true;
  const origin = trimToLowerCase(source);
  // A missing source doesn't make a listing imported; an unfamiliar one does.
  return (origin !== '' && !OWN_SOURCE.test(origin)) || IMPORT_WORD.test(trimToLowerCase(sourceName));
}

/**
 * Returns the first proof found, or undefined so that the caller can go on to weaker evidence. A
 * known status outranks the dates, levels and flags below it.
 */
function badgeFromVerification(input: TrustBadgeInput): EventTrustBadge | undefined {
  const status = trimToLowerCase(input.verificationStatus);
  const byStatus = BADGES_BY_VERIFICATION_STATUS.get(status === 'official_verified' ? 'official' : status);
  if (byStatus) return byStatus;

  if (input.officialVerifiedAt || (input.verificationLevel ?? 0) >= 3) return 'official_fan_zone';
  if ([input.source, input.sourceName].some((name) => trimToLowerCase(name).includes('partner')))
    return 'partner_spot';
  // A dated venue check outranks the partner flag, but the plain venueVerified flag comes after
  // it. Moving these lines changes the badge of events that have both.
  if (input.venueVerifiedAt) return 'venue_verified';
  if (input.partnerSpot) return 'partner_spot';
  if (input.venueVerified) return 'venue_verified';
  if (input.verifiedHost) return 'verified_host';
  return input.communityConfirmedAt ? 'community_confirmed' : undefined;
}

/**
 * 25 going or 5 present gives "community_confirmed", and 10 to 24 going gives "community_event". A
 * count of 0 is kept and hides the fallback count; only null or undefined moves on to it.
 */
function badgeFromCounts(input: TrustBadgeInput): EventTrustBadge | undefined {
  const going = input.goingCount ?? input.rsvpGoingCount ?? 0;
  const hereNow = input.hereNowCount ?? input.checkinCount ?? 0;
  if (going >= COMMUNITY_CONFIRMED_GOING_THRESHOLD || hereNow >= COMMUNITY_CONFIRMED_CHECKIN_THRESHOLD) {
    return 'community_confirmed';
  }
  return going >= COMMUNITY_EVENT_GOING_THRESHOLD ? 'community_event' : undefined;
}

export function resolveEventTrustBadge(input: TrustBadgeInput): EventTrustBadge | null {
  if (
    PENDING_STATUSES.has(trimToLowerCase(input.status)) ||
    PENDING_REVIEW_STATUSES.has(trimToLowerCase(input.reviewStatus))
  ) {
    return 'pending_review';
  }
  const verified = badgeFromVerification(input);
  if (verified) return verified;

  const isImported = isImportedListing(input);
  const stored = parseEventTrustBadge(trimToLowerCase(input.trustBadge));
  // An imported listing can't keep a stored "user_event". With 10 going it gets "community_event"
  // from the counts, and with none it gets null.
  if (stored && !(isImported && stored === 'user_event')) return stored;
  return badgeFromCounts(input) ?? (isImported ? null : 'user_event');
}

export function isDisplayableEventTrustBadge(badge: unknown): badge is EventTrustBadge {
  return DISPLAYABLE_BADGES.has(badge);
}

/**
 * Works from the two statuses alone, without dates, counts or a stored badge. Of the review
 * statuses, only "pending_review" has an effect here, and an unknown verification status gives
 * "user_event".
 */
export function mapVerificationStatusToTrustBadge(
  verificationStatus: string | null | undefined,
  reviewStatus?: string | null,
): EventTrustBadge {
  if (trimToLowerCase(reviewStatus) === 'pending_review') return 'pending_review';
  return BADGES_BY_VERIFICATION_STATUS.get(verificationStatus ?? '') ?? 'user_event';
}

/**
 * A missing status counts as "unverified". After a rejection, the user may ask again.
 */
export function canUserRequestEventVerification(verificationStatus?: string | null): boolean {
  const status = trimToLowerCase(verificationStatus ?? 'unverified');
  return status === 'unverified' || status === 'rejected';
}

export function canManagedEventRequestVerification(event: {
  backendEventId?: string | null;
  status: string;
  trustBadge?: string | null;
}): boolean {
  // Without a backend ID the event can't be verified, whatever its status or badge.
  if (!event.backendEventId || UNVERIFIABLE_MANAGED_STATUSES.has(event.status)) return false;
  // Any badge above the two basic ones, or a pending one, means that verification is done or under
  // way.
  return !event.trustBadge || event.trustBadge === 'user_event' || event.trustBadge === 'community_event';
}
