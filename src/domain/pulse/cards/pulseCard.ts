import type { LatLng } from '@/core/geo/distance';
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isOneOf, readOneOf, type UnknownRecord } from '@/core/values/read';
import {
  isKnownBackendEventCategory,
  normalizeBackendEventCategory,
} from '@/domain/events/categories/eventCategories';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import type { PulseHeatFlags, PulseScore } from '../pulseScore';

const THEMED_CATEGORIES = ['sports', 'music', 'nightlife', 'food'] as const;
const GATHERING_CATEGORIES = ['watch_party', 'fan_meetup', 'general_event'] as const;
const VERIFIED_STATUSES = ['venue_verified', 'creator_verified', 'community_verified'] as const;

export type PulseCategory = (typeof THEMED_CATEGORIES | typeof GATHERING_CATEGORIES)[number] | 'community';
export type PulseVerificationStatus = (typeof VERIFIED_STATUSES)[number] | 'unverified';
export type PulseSourceType =
  | 'backend_event'
  | 'seeded_event'
  | 'created_event'
  | 'venue_event'
  | 'promoted_event'
  | 'mock';

/** Required texts are empty when unknown. */
export type PulseCard = PulseHeatFlags & {
  /** Unique within one list. */
  id: string;
  /** A backend UUID or a local id. */
  eventId: string;
  backendEventId?: string;
  slug?: string;
  title: string;
  category: PulseCategory;
  /** The event's own category. `category` may be a broader one. */
  displayCategory?: string;
  tags?: string[];
  activityText: string;
  isWorldCup?: boolean;
  isFestivalHub?: boolean;

  imageUrl: string;
  mediaType?: string;
  posterUrl?: string;
  venueImageUrl?: string;
  placeImageUrl?: string;
  fallbackImageKey?: string | null;
  sourcePayload?: UnknownRecord | null;

  venueName: string;
  venueId?: string;
  city: string;
  cityKey?: string;
  neighborhood?: string;
  coordinates?: LatLng;

  createdAt?: string;
  updatedAt?: string;
  timeZone?: string;
  startsAt?: string;
  endsAt?: string;
  previousStartsAt?: string;
  isAllDay?: true;
  backendStatus?: string;
  visibility?: string;
  deletedAt?: string;

  /** This field and the four below come from a live session that the feed joins to the card. */
  liveSessionId?: string;
  liveStatus?: string;
  lastHeartbeatAt?: string;
  liveSessionStartedAt?: string;
  clipCount?: number;

  hereNowCount: number;
  goingCount: number;
  interestedCount?: number;
  viewCount: number;
  likeCount?: number;
  commentCount?: number;
  repostCount?: number;
  pulseScore: PulseScore;
  rankBoost?: number;

  verificationStatus: PulseVerificationStatus;
  trustBadge?: EventTrustBadge;
  sourceType: PulseSourceType;
  sourceUrl?: string;
  sourceName?: string;
  ticketUrl?: string;
  localPick?: true;
  curatorPick?: true;
  onCuratedList?: true;

  organizerId?: string;
  organizerName?: string;
  hostUserId?: string;
  hostName?: string;
  creatorName?: string;
  sceneIds?: string[];
};

export function normalizePulseVerificationStatus(value: unknown): PulseVerificationStatus {
  return readOneOf(trimToLowerCase(value), VERIFIED_STATUSES) ?? 'unverified';
}

export function normalizePulseCategory(value: unknown): PulseCategory {
  const key = trimToEmpty(value)
    .toLowerCase()
    .replace(/[\s-]+/g, '_');
  if (key === 'general') return 'general_event';
  if (isOneOf(key, GATHERING_CATEGORIES)) return key;
  const category = isKnownBackendEventCategory(key) ? normalizeBackendEventCategory(key) : key;
  return readOneOf(category, THEMED_CATEGORIES) ?? 'community';
}

export function resolvePulseEventBackendId(
  card: Pick<PulseCard, 'eventId' | 'backendEventId'>,
): string | undefined {
  return [card.backendEventId, card.eventId].find(isUuid);
}
