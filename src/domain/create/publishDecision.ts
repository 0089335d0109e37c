import { trimToNull } from '@/core/text/trim';
import { isKeyOf } from '@/core/values/read';
import { mapVerificationStatusToTrustBadge } from '@/domain/events/trust/trustBadge';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';
import { isOfficialFanZonePlace, type PlaceVerification } from '@/domain/events/trust/venueTrust';

// Predicts whether an event will be published at once or reviewed first. The database makes the final decision.

const LEVEL_LABELS = {
  new_user: 'New user',
  community: 'Community user',
  trusted_creator: 'Trusted creator',
  verified_host: 'Verified host',
  venue_owner: 'Venue owner',
  partner: 'Partner',
  admin: 'Admin',
};
export type CreatorTrustLevel = keyof typeof LEVEL_LABELS;

const LEVEL_BY_ROLE = {
  founder: 'admin',
  admin: 'admin',
  promoter: 'partner',
  venue_owner: 'venue_owner',
  creator: 'trusted_creator',
  member: 'community',
  user: 'community',
} as const satisfies Record<string, CreatorTrustLevel>;

export type EventPublishDecision = {
  status: 'published' | 'pending_review';
  reviewStatus: 'approved' | 'needs_review';
  verificationStatus: 'partner' | 'verified_host' | 'unverified';
  trustBadge: EventTrustBadge;
  officialSource: string | null;
  pendingReview: boolean;
  enqueueReview: boolean;
  creatorTrustLevel: CreatorTrustLevel;
  creatorTrustLabel: string;
};

export function resolveCreatorTrustLevel(accountRole: string | null | undefined): CreatorTrustLevel {
  return isKeyOf(LEVEL_BY_ROLE, accountRole) ? LEVEL_BY_ROLE[accountRole] : 'new_user';
}

export function formatCreatorTrustLevelLabel(level: string): string {
  return isKeyOf(LEVEL_LABELS, level) ? LEVEL_LABELS[level] : LEVEL_LABELS.community;
}

export function shouldAutoPublishEvent(level: CreatorTrustLevel): boolean {
  return level === 'admin' || level === 'partner' || level === 'verified_host';
}

function resolveVouching(level: CreatorTrustLevel, isOfficialPlace: boolean, source: string | null) {
  if (level === 'admin' && (source || isOfficialPlace)) {
    return { verificationStatus: 'partner', officialSource: source ?? 'partner_venue' } as const;
  }
  if (level === 'partner') {
    return { verificationStatus: 'partner', officialSource: source ?? 'partner' } as const;
  }
  return { verificationStatus: 'verified_host', officialSource: level === 'admin' ? 'admin' : null } as const;
}

export function resolveEventPublishDecision(
  creatorTrustLevel: CreatorTrustLevel,
  watchPlace?: PlaceVerification | null,
  officialSource?: string | null,
): EventPublishDecision {
  const creator = {
    creatorTrustLevel,
    creatorTrustLabel: formatCreatorTrustLevelLabel(creatorTrustLevel),
  };
  if (!shouldAutoPublishEvent(creatorTrustLevel)) {
    return {
      ...creator,
      status: 'pending_review',
      reviewStatus: 'needs_review',
      verificationStatus: 'unverified',
      trustBadge: 'pending_review',
      officialSource: null,
      pendingReview: true,
      enqueueReview: true,
    };
  }

  const vouching = resolveVouching(
    creatorTrustLevel,
    isOfficialFanZonePlace(watchPlace),
    trimToNull(officialSource),
  );
  return {
    ...creator,
    ...vouching,
    status: 'published',
    reviewStatus: 'approved',
    trustBadge: mapVerificationStatusToTrustBadge(vouching.verificationStatus),
    pendingReview: false,
    enqueueReview: false,
  };
}
