import { resolveEventTrustBadge } from '@/domain/events/trust/trustBadge';
import type { EventTrustBadge } from '@/domain/events/trust/trustBadgeKeys';

import type { ManagedEvent } from './managedEvent';

export type ManageEventPrimaryStatus =
  | { kind: 'lifecycle'; status: string }
  | { kind: 'trust'; badge: EventTrustBadge };

const TELLING_STATUSES = [
  'needs_review',
  'refused',
  'removed',
  'merged',
  'draft',
  'cancelled',
  'ended',
  'live',
  'active',
  'happening',
  'starting_soon',
];

export function resolveManageEventPrimaryStatus(event: ManagedEvent): ManageEventPrimaryStatus {
  const { status, trustBadge, rsvpCount, hereNowCount } = event;
  if (TELLING_STATUSES.includes(status)) return { kind: 'lifecycle', status };

  const badge = resolveEventTrustBadge({
    status,
    reviewStatus: 'approved',
    trustBadge,
    goingCount: rsvpCount,
    hereNowCount,
  });
  if (badge && badge !== 'user_event' && badge !== 'community_event') return { kind: 'trust', badge };
  return { kind: 'lifecycle', status: event.backendEventId ? 'published' : status };
}
