import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import type { EventSourcePayload } from '@/domain/events/discoveryEvent';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import { isAppStoreReviewSafeContent } from './gates';
import {
  containsAppReviewRestrictedEventCopy,
  sanitizeEventDescriptionForDisplay,
  sanitizeEventTitleForDisplay,
} from './wording';

interface Origin {
  /** Defaults to true. */
  isUserCreated?: boolean;
}

interface BadgedEvent {
  title: string;
  trustBadge?: EventTrustBadge | null;
}

export function isUserCreatedWatchEventRow(row: { source?: unknown }): boolean {
  const source = trimToLowerCase(row.source);
  return !source.includes('seed') && source !== 'admin' && source !== 'official_ingest';
}

export function sanitizeTrustBadgeForReviewDisplay(
  badge: EventTrustBadge | null | undefined,
  { isUserCreated = true, eventTitle }: Origin & { eventTitle?: string | null } = {},
): EventTrustBadge | undefined {
  if (badge !== 'official_fan_zone' && badge !== 'partner_spot') return badge ?? undefined;
  if (containsAppReviewRestrictedEventCopy(eventTitle)) return 'community_event';
  if (badge === 'official_fan_zone') return isUserCreated ? 'community_event' : 'venue_verified';
  return isUserCreated && isAppStoreReviewSafeContent() ? 'community_event' : badge;
}

export function resolveShownEventTitle(title: string): string {
  return isAppStoreReviewSafeContent() ? sanitizeEventTitleForDisplay(title) : title;
}

export function sanitizeEventForReviewDisplay<Event extends BadgedEvent>(
  event: Event,
  { isUserCreated = true }: Origin = {},
): Event {
  return {
    ...event,
    title: resolveShownEventTitle(event.title),
    trustBadge: sanitizeTrustBadgeForReviewDisplay(event.trustBadge, {
      isUserCreated,
      eventTitle: event.title,
    }),
  };
}

export function sanitizePulseEventCardForReviewDisplay<
  Card extends BadgedEvent & { activityText?: string | null },
>(card: Card, origin?: Origin): Card {
  const sanitized = sanitizeEventForReviewDisplay(card, origin);
  if (!isAppStoreReviewSafeContent() || !card.activityText?.trim()) return sanitized;
  return { ...sanitized, activityText: sanitizeEventDescriptionForDisplay(card.activityText) };
}

/** If the event's text has restricted wording, its picture probably shows the same branding. */
export function shouldForceAppReviewSafeEventImage(event: {
  title?: string | null;
  description?: string | null;
  tags?: readonly string[] | null;
  sourcePayload?: EventSourcePayload | null;
}): boolean {
  if (!isAppStoreReviewSafeContent()) return false;
  const title = trimToEmpty(event.title);
  return (
    event.sourcePayload?.has_restricted_title === true ||
    sanitizeEventTitleForDisplay(title) !== title ||
    containsAppReviewRestrictedEventCopy(title, event.description, ...(event.tags ?? []))
  );
}
