import { currentDate } from '@/core/time/clock';
import { isKeyOf } from '@/core/values/read';
import { getEventTimeStatus } from '@/domain/events/time/eventTimeStatus';
import { canManagedEventRequestVerification } from '@/domain/events/trust/trustBadge';
import { canDeleteEvent } from '@/domain/pulse/cards/managedEventState';

import type { ManagedEvent } from './managedEvent';
import type { ManagedEventStatus } from './managedStatus';
import { isEligibleManagedEventForPromotion } from './promotableEvents';

/** In the order in which the menu shows them. */
const MANAGE_ACTIONS = [
  'edit',
  'settings',
  'reopen',
  'markFull',
  'markSoldOut',
  'postpone',
  'verify',
  'promote',
  'duplicate',
  'hide',
  'cancel',
  'delete',
] as const;
export type ManageAction = (typeof MANAGE_ACTIONS)[number];

const ANYTIME: ManageAction[] = ['edit', 'settings', 'duplicate', 'delete'];
const ON_SALE: ManageAction[] = [...ANYTIME, 'verify', 'promote', 'postpone', 'hide', 'cancel'];
const OPEN: ManageAction[] = [...ON_SALE, 'markFull', 'markSoldOut'];
const CLOSED: ManageAction[] = [...ON_SALE, 'reopen'];

const ACTIONS: Record<ManagedEventStatus, ManageAction[]> = {
  draft: ANYTIME,
  refused: ANYTIME,
  needs_review: [...ANYTIME, 'postpone', 'cancel'],
  scheduled: OPEN,
  starting_soon: OPEN,
  live: OPEN,
  postponed: [...CLOSED, 'markFull', 'markSoldOut'],
  sold_out: CLOSED,
  full: CLOSED,
  ended: ['duplicate', 'hide', 'delete'],
  cancelled: ['duplicate', 'hide', 'delete'],
  // A host can't restore a removed event. But a copy is a new event with its own review.
  removed: ['duplicate', 'delete'],
  merged: ['duplicate', 'hide', 'delete'],
  hidden: [],
  deleted: [],
};

export const isEditableStatus = (status: string): boolean =>
  isKeyOf(ACTIONS, status) && ACTIONS[status].includes('edit');

/** These statuses don't change when the event ends, so its times must be checked too. */
const TIMELESS_STATUSES = ['full', 'sold_out', 'needs_review'];

/** Co-hosts use the host studio instead. */
export function listManageActions(event: ManagedEvent, now = currentDate()): ManageAction[] {
  if (!event.isUserOwned) return [];
  const isOver = TIMELESS_STATUSES.includes(event.status) && getEventTimeStatus(event, now) === 'past';
  const status = isOver ? 'ended' : event.status;
  const offered = isKeyOf(ACTIONS, status) ? ACTIONS[status] : [];
  return MANAGE_ACTIONS.filter(
    (action) =>
      offered.includes(action) &&
      (action !== 'duplicate' || event.backendEventId !== undefined) &&
      (action !== 'verify' || canManagedEventRequestVerification(event)) &&
      (action !== 'promote' || isEligibleManagedEventForPromotion(event, now)) &&
      (action !== 'delete' || event.status === 'removed' || canDeleteEvent(event)),
  );
}
