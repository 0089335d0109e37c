/*
 * Applies a member's changes to an event that they manage, such as its status, visibility or
 * dates. Most actions go through one helper, which hands the events store a patch to show together
 * with the matching backend write, and then starts a sync for events that the backend knows.
 * Duplicating takes a separate path, because it creates another event instead of patching this
 * one, and it waits for its sync.
 */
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

type Outcome = Promise<BackendResult<unknown>>;

/**
 * An event without a backend id has nothing to write remotely, so its write succeeds at once and
 * no sync follows. The sync isn't awaited, so the result reports only the change itself.
 */
async function change(
  { id, backendEventId }: ManagedEvent,
  patch: Partial<ManagedEvent>,
  write: (eventId: string) => Outcome,
): Outcome {
  const { changeEvent, syncFromServer } = useCreateEventsStore.getState();
  const result = await changeEvent(id, patch, async () =>
    backendEventId ? write(backendEventId) : createBackendSuccess(null),
  );
  // The backend may have changed more than requested. For example, it may have started a review. After a refusal, the
  // shown event is often outdated, because another device has cancelled it.
  if (backendEventId) void syncFromServer();
  return result;
}

/**
 * The status sent and the status shown can differ. Reopening sends "published" but shows what
 * resolveManagedStatusNow makes of the event as "scheduled", so the old "full" or "postponed"
 * doesn't affect the result.
 */
const setStatus = (event: ManagedEvent, status: string, shownAs = status): Outcome =>
  change(event, { status: shownAs }, (eventId) => writes.updateEvent({ eventId, status }));

export const markEventFull = (event: ManagedEvent) => setStatus(event, 'full');
export const markEventSoldOut = (event: ManagedEvent) => setStatus(event, 'sold_out');

/** Undoes "full", "sold out" and "postponed". */
export const reopenEvent = (event: ManagedEvent) =>
  setStatus(event, 'published', resolveManagedStatusNow({ ...event, status: 'scheduled' }));

export const cancelEvent = (event: ManagedEvent) =>
  change(event, { status: 'cancelled' }, writes.cancelEvent);

export const changeEventVisibility = (event: ManagedEvent, visibility: ManagedEvent['visibility']) =>
  change(event, { visibility }, (eventId) => writes.updateEvent({ eventId, visibility }));

export const hideEvent = (event: ManagedEvent) =>
  change(event, { status: 'hidden', visibility: 'private' }, writes.hideEvent);

/**
 * Shows the same patch as hideEvent. Only the backend write differs.
 */
export const deleteEvent = (event: ManagedEvent) =>
  change(event, { status: 'hidden', visibility: 'private' }, writes.deleteEvent);

export function postponeEvent(event: ManagedEvent, newStartMs: number): Outcome {
  const { startTime, endTime } = postponeEventSchedule({
    previousStartIso: event.startTime,
    previousEndIso: event.endTime,
    newStartIso: toIso(newStartMs),
  });
  const status = 'postponed';
  // endTime is added to the patch only if there is one, so that an undefined value can't replace
  // the end that is shown.
  return change(event, { status, startTime, ...(endTime && { endTime }) }, (eventId) =>
    writes.updateEvent({ eventId, status, startsAt: startTime, endsAt: endTime }),
  );
}

export const requestEventVerification = (event: ManagedEvent) =>
  change(event, { trustBadge: 'verification_pending' }, (eventId) => askForVerification({ eventId }));

/**
 * The ids of copies that aren't confirmed yet, by the id of the original event. A retry after a lost response sends the
 * same id, so it creates no second copy.
 */
const copyIds = new Map<string, string>();
// An id belongs to the account that started the copy, so it must not be reused after a change.
subscribeToAccountChange(() => copyIds.clear());

export async function duplicateEvent({ backendEventId = '' }: ManagedEvent): Outcome {
  // If the first tap sends id A and the response is lost, the next tap sends A again. Once that
  // succeeds, A is forgotten, and a further tap gets a new id and makes another copy.
  const copyId = copyIds.get(backendEventId) ?? createClientMutationId();
  copyIds.set(backendEventId, copyId);
  const result = await writes.duplicateEvent(backendEventId, copyId);
  if (result.ok) copyIds.delete(backendEventId);
  // An unanswered request may still have created the copy, so the list is synced then too. After a
  // clear refusal there is nothing new to read.
  if (result.ok || result.error.isUnanswered) await useCreateEventsStore.getState().syncFromServer();
  return result;
}
