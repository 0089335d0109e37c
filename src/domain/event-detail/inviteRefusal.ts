import { canInviteToPrivateEvent } from '@/domain/events/access/eventAccess';
import { isEventAttendanceOpen } from '@/domain/events/time/eventLifecycle';
import { isRsvpDeadlineOpen } from '@/domain/events/time/rsvpWindow';

import { type EventDetail, resolveEventDetailLifecycle } from './eventDetail';

const CLOSED = { title: 'eventDetail.past.label', body: 'eventDetail.past.inviteClosed' } as const;
const PAST_DEADLINE = { title: 'eventDetail.past.label', body: 'eventDetail.past.rsvpClosed' } as const;
const UNPUBLISHED = {
  title: 'eventDetail.invite.unavailableTitle',
  body: 'eventDetail.invite.unavailableBody',
} as const;
const HOSTS_ONLY = {
  title: 'eventDetail.invite.hostOnlyTitle',
  body: 'eventDetail.invite.hostOnlyBody',
} as const;

export function findInviteRefusal(event: EventDetail) {
  if (!isEventAttendanceOpen(resolveEventDetailLifecycle(event))) return CLOSED;
  if (!isRsvpDeadlineOpen(event)) return PAST_DEADLINE;
  // Invited people would see content that hasn't been reviewed.
  if (!event.backendEventId || event.isAwaitingReview || event.isChangeAwaitingReview) return UNPUBLISHED;
  const { audience: visibility, isHosting: isHost } = event;
  return canInviteToPrivateEvent({ visibility }, { isHost }) ? null : HOSTS_ONLY;
}
