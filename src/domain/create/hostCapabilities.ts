/*
 * Answers two separate questions: what a viewer may do with an event, and what stands in the way
 * of inviting guests to it. Rights come from ownership or from an accepted grant. The obstacle
 * comes from the managed status, the time and the review, checked in an order that decides which
 * one is reported.
 */
import { currentDate } from '@/core/time/clock';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { getEventTimeStatus, type TimedRecord } from '@/domain/events/time/eventTimeStatus';

export type HostCapabilities = {
  /** The viewer created the event. */
  owner: boolean;
  edit: boolean;
  /** May manage guests and invite. */
  guests: boolean;
  announcements: boolean;
  /** True if the viewer has any of the rights `edit`, `guests` and `announcements`. */
  manage: boolean;
};

type HostGrant = {
  invite_status: string;
  can_edit_details: boolean;
  can_manage_guests: boolean;
  can_send_blasts: boolean;
};

type Shareable = { visibility: EventVisibility; reviewStatus: string | null; status: string };

const SHAREABLE_STATUSES = ['published', 'scheduled', 'live'];

export function resolveHostCapabilities(
  viewerId: string | null,
  creatorId: string | null,
  grant?: HostGrant | null,
): HostCapabilities {
  // Without the null check, a viewer without an id would own every event whose creator is null.
  const owner = viewerId !== null && viewerId === creatorId;
  // A grant gives no rights until its invitation is accepted.
  const granted = viewerId !== null && grant?.invite_status === 'accepted' ? grant : null;
  const edit = owner || granted?.can_edit_details === true;
  const guests = owner || granted?.can_manage_guests === true;
  const announcements = owner || granted?.can_send_blasts === true;
  return { owner, edit, guests, announcements, manage: edit || guests || announcements };
}

export function canSharePublishedPublicEvent({ visibility, reviewStatus, status }: Shareable): boolean {
  return visibility === 'public' && reviewStatus === 'approved' && SHAREABLE_STATUSES.includes(status);
}

export type InviteObstacle = 'draft' | 'unapproved' | 'full' | 'postponed' | 'cancelled' | 'over';

const CLOSED_STATUSES = new Map<string, InviteObstacle>([
  ['draft', 'draft'],
  ['ended', 'over'],
  ['cancelled', 'cancelled'],
  ['postponed', 'postponed'],
  ['full', 'full'],
  ['sold_out', 'full'],
]);

export function findInviteObstacle(
  event: Omit<Shareable, 'visibility'> & TimedRecord & { managedStatus: string },
  now = currentDate(),
): InviteObstacle | null {
  const known = CLOSED_STATUSES.get(event.managedStatus);
  // These two are reported even if the event is past. The other statuses yield to the time, so a
  // full event whose time has passed is 'over', not 'full'.
  if (known === 'draft' || known === 'cancelled') return known;
  if (getEventTimeStatus(event, now) === 'past') return 'over';
  // 'public' is passed in so that the event's real visibility plays no part: only its review and
  // status count. A status that is in neither list also ends up as 'unapproved'.
  return known ?? (canSharePublishedPublicEvent({ ...event, visibility: 'public' }) ? null : 'unapproved');
}
