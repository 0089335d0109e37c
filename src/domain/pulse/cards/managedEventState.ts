import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { getEventTimeStatus, type TimedRecord } from '@/domain/events/time/eventTimeStatus';

import { isOngoing, isWithdrawn, type LiveStatusInput } from '../liveStatus';

type Standing = TimedRecord & { status?: string; visibility?: string };
type EligibilityInput = Standing &
  Pick<ManagedEvent, 'approved' | 'promoted' | 'rsvpCount' | 'activityCount'>;

type PulseEligibilityReason =
  | `status_${string}`
  | 'visibility_not_public'
  | 'needs_review_not_approved'
  | 'eligible'
  | 'insufficient_live_signal';

const BARRED_STATUSES = new Set(['draft', 'cancelled', 'private', 'deleted', 'hidden', 'ended']);
const CURRENT_STATUSES = new Set(['live', 'active', 'happening', 'starting_soon']);
const ELIGIBLE_FROM = { rsvps: 150, activities: 40 };

function isOnOrAboutToStart(event: TimedRecord, now: Date): boolean {
  return ['live', 'starting_soon'].includes(getEventTimeStatus(event, now));
}

export function managedEventToLiveStatusInput({
  status,
  visibility,
  startTime,
  endTime,
}: Standing): LiveStatusInput {
  return { status, visibility, startsAt: startTime, endsAt: endTime };
}

export function isActiveManagedEvent(event: Standing, now = currentDate()): boolean {
  return isOngoing(managedEventToLiveStatusInput(event), now.getTime()) && isOnOrAboutToStart(event, now);
}

/** A private event isn't in the feeds, but its owner can still delete it. */
export function canDeleteEvent(event: Standing & Pick<ManagedEvent, 'isUserOwned' | 'venueOwned'>): boolean {
  const isGone = isWithdrawn(event) || trimToLowerCase(event.visibility) === 'hidden';
  return !isGone && (event.isUserOwned !== false || event.venueOwned === true);
}

export function getPulseEligibilityReason(
  event: EligibilityInput,
  now = currentDate(),
): PulseEligibilityReason {
  const { status = '', rsvpCount = 0, activityCount = 0 } = event;
  if (BARRED_STATUSES.has(status)) return `status_${status}`;
  if (event.visibility !== 'public') return 'visibility_not_public';
  if (status === 'needs_review' && !event.approved) return 'needs_review_not_approved';

  const isCurrent = CURRENT_STATUSES.has(status) || isOnOrAboutToStart(event, now);
  const isPopular = rsvpCount >= ELIGIBLE_FROM.rsvps || activityCount >= ELIGIBLE_FROM.activities;
  return isCurrent || isPopular || event.promoted ? 'eligible' : 'insufficient_live_signal';
}

export function isEventEligibleForPulse(event: EligibilityInput, now = currentDate()): boolean {
  return getPulseEligibilityReason(event, now) === 'eligible';
}
