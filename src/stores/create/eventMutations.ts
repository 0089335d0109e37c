import { createClientMutationId } from '@/core/backend/mutationId';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { toIso } from '@/core/time/instants';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { postponeEventSchedule } from '@/domain/create/postponement';
import * as writes from '@/services/create/updateEvent';
import { requestEventVerification as askForVerification } from '@/services/create/verification';

import { useCreateEventsStore } from './useCreateEventsStore';

// What a creator does with an event. Each change shows at once, and is taken back when the backend refuses it.

type Outcome = Promise<BackendResult<unknown>>;

/** An event that only this device has is changed here alone. */
async function change(
  { id, backendEventId }: ManagedEvent,
  patch: Partial<ManagedEvent>,
  write: (eventId: string) => Outcome,
): Outcome {
  const { changeEvent, syncFromServer } = useCreateEventsStore.getState();
  const result = await changeEvent(id, patch, async () =>
    backendEventId ? write(backendEventId) : createBackendSuccess(null),
  );
  // The backend may have decided more than was asked for, such as a review.
  if (result.ok && backendEventId) void syncFromServer();
  return result;
}

const setStatus = (event: ManagedEvent, status: string, shownAs = status): Outcome =>
  change(event, { status: shownAs }, (eventId) => writes.updateEvent({ eventId, status }));

export const markEventFull = (event: ManagedEvent) => setStatus(event, 'full');
export const markEventSoldOut = (event: ManagedEvent) => setStatus(event, 'sold_out');

/** Takes back "full", "sold out" and "postponed". */
export const reopenEvent = (event: ManagedEvent) =>
  setStatus(event, 'published', resolveManagedStatusNow({ ...event, status: 'scheduled' }));

export const cancelEvent = (event: ManagedEvent) =>
  change(event, { status: 'cancelled' }, writes.cancelEvent);

export const changeEventVisibility = (event: ManagedEvent, visibility: ManagedEvent['visibility']) =>
  change(event, { visibility }, (eventId) => writes.updateEvent({ eventId, visibility }));

export const hideEvent = (event: ManagedEvent) =>
  change(event, { status: 'hidden', visibility: 'private' }, writes.hideEvent);

export const deleteEvent = (event: ManagedEvent) =>
  change(event, { status: 'hidden', visibility: 'private' }, writes.deleteEvent);

/** It lasts as long as it was to. */
export function postponeEvent(event: ManagedEvent, newStartMs: number): Outcome {
  const { startTime, endTime } = postponeEventSchedule({
    previousStartIso: event.startTime,
    previousEndIso: event.endTime,
    newStartIso: toIso(newStartMs),
  });
  const status = 'postponed';
  return change(event, { status, startTime, ...(endTime && { endTime }) }, (eventId) =>
    writes.updateEvent({ eventId, status, startsAt: startTime, endsAt: endTime }),
  );
}

export const requestEventVerification = (event: ManagedEvent) =>
  change(event, { trustBadge: 'verification_pending' }, (eventId) => askForVerification({ eventId }));

/** The copy that was asked for of each event, until it is known to be there. */
const copyIds = new Map<string, string>();
subscribeToAccountChange(() => copyIds.clear());

/** Makes a draft of it. Asked for again after a lost answer, it is the same draft. */
export async function duplicateEvent({ backendEventId = '' }: ManagedEvent): Outcome {
  const copyId = copyIds.get(backendEventId) ?? createClientMutationId();
  copyIds.set(backendEventId, copyId);
  const result = await writes.duplicateEvent(backendEventId, copyId);
  if (result.ok) copyIds.delete(backendEventId);
  if (result.ok || result.error.isUnanswered) await useCreateEventsStore.getState().syncFromServer();
  return result;
}
