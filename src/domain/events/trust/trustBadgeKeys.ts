/**
 * Lists the trust badge keys once, so that the EventTrustBadge type and the runtime parser can't
 * drift apart.
 */
const EVENT_TRUST_BADGES = [
  'official_fan_zone',
  'partner_spot',
  'venue_verified',
  'verified_host',
  'community_confirmed',
  'community_event',
  'user_event',
  'verification_pending',
  'pending_review',
] as const;

export type EventTrustBadge = (typeof EVENT_TRUST_BADGES)[number];

export type EventVerificationStatus =
  | 'unverified'
  | 'pending'
  | 'community_confirmed'
  | 'verified_host'
  | 'venue_verified'
  | 'partner'
  | 'official'
  | 'rejected';

/**
 * Matches exactly, so callers must trim and lower-case text first. Anything else gives undefined.
 */
export function parseEventTrustBadge(value: unknown): EventTrustBadge | undefined {
  return EVENT_TRUST_BADGES.find((badge) => badge === value);
}
