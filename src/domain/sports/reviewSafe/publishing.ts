import { t } from '@i18n/i18n';

import { collapseWhitespace, trimToUndefined } from '@/core/text/trim';
import type { EventTrustBadge, EventVerificationStatus } from '@/domain/events/trust/trustBadgeKeys';

import { isAppStoreReviewSafeContent } from './gates';
import {
  containsAppReviewRestrictedEventCopy,
  sanitizeEventDescriptionForDisplay,
  sanitizeEventTitleForDisplay,
  withoutAddresses,
} from './wording';

export const EVENT_CREATE_COPY_ADJUSTED_MESSAGE = 'outcomes.eventCopyAdjusted';

export interface SanitizedEventFields {
  title: string;
  description?: string;
  adjusted: boolean;
  userMessage?: string;
}

interface TrustClaims {
  verificationStatus: EventVerificationStatus;
  trustBadge: EventTrustBadge | null;
  status: string;
  officialSource?: string | null;
}

export function isPrivilegedEventPublisher(trustLevel: string): boolean {
  return trustLevel === 'admin';
}

export function sanitizeEventCreateFields(
  fields: { title: string; description?: string | null },
  { creatorTrustLevel }: { creatorTrustLevel: string },
): SanitizedEventFields {
  const typed = { title: collapseWhitespace(fields.title), description: trimToUndefined(fields.description) };
  const isRestricted = containsAppReviewRestrictedEventCopy(
    typed.title,
    withoutAddresses(typed.description ?? ''),
  );
  if (!isRestricted && !isAppStoreReviewSafeContent() && isPrivilegedEventPublisher(creatorTrustLevel)) {
    return { ...typed, adjusted: false };
  }

  const title = sanitizeEventTitleForDisplay(typed.title);
  const description = fields.description ? sanitizeEventDescriptionForDisplay(fields.description) : undefined;
  const adjusted =
    isRestricted || title !== typed.title || trimToUndefined(description) !== typed.description;
  return {
    title,
    description,
    adjusted,
    userMessage: adjusted ? t(EVENT_CREATE_COPY_ADJUSTED_MESSAGE) : undefined,
  };
}

/** An event published from the app never counts as "official". This holds for every build and every member. */
export function clampPublishDecisionForCreator<Decision extends TrustClaims>(
  decision: Decision,
  trustLevel: string,
): Decision {
  const isPrivileged = isPrivilegedEventPublisher(trustLevel);
  const clamped: Partial<TrustClaims> = {};
  if (decision.verificationStatus === 'official') {
    clamped.verificationStatus = isPrivileged ? 'verified_host' : 'unverified';
    clamped.officialSource = null;
  }
  if (decision.trustBadge === 'official_fan_zone') {
    const publishedBadge = isPrivileged ? 'verified_host' : 'community_event';
    clamped.trustBadge = decision.status === 'pending_review' ? 'pending_review' : publishedBadge;
    clamped.officialSource = null;
  }
  return { ...decision, ...clamped };
}
