import { createKeyedQueue } from '@/core/async/queue';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { invalidateOnEventSaveChange } from '@/core/cache/invalidation';
import { logActivityAsync } from '@/core/usage/activityLog';
import { emitContentEventSaveChanged } from '@/services/social/contentEvents';

import { resolveBackendWatchEventId } from '../backendEventIds';
import { isClientSignedInAs } from '../memberScope';
import { logEventSaveFailure } from './saveFailures';

export type EventSaveResult = BackendResult<{ saved: boolean }>;

// Send quick taps on one bookmark to the backend in their original order.
const writes = createKeyedQueue();

async function storeSave(
  { client, account, fail, userId }: MemberOperation,
  eventId: string,
  saved: boolean,
): Promise<EventSaveResult> {
  if (!(await isClientSignedInAs(client, userId, account.isCurrent))) return fail.accountChanged();

  const save = { user_id: userId, event_id: eventId };
  const { error } = await withTransientRetry(() =>
    saved ? client.from('event_saves').insert(save) : client.from('event_saves').delete().match(save),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error && !isUniqueViolation(error)) {
    logEventSaveFailure(saved ? 'save' : 'unsave', userId, error);
    return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  }

  logActivityAsync({
    userId,
    activityType: saved ? 'event_save' : 'event_unsave',
    entityType: 'event',
    entityId: eventId,
  });
  invalidateOnEventSaveChange(undefined, eventId);
  emitContentEventSaveChanged({ eventId, userId, saved });
  return createBackendSuccess({ saved });
}

export async function setEventSaved(
  clientEventId: string,
  saved: boolean,
  userId: string,
): Promise<EventSaveResult> {
  // Start this before waiting in the queue, so that the write belongs to the member who tapped.
  const begun = beginWrite({
    feature: 'event-save',
    action: 'saveEvent',
    kind: 'generic',
    expectedUserId: userId,
  });

  return writes.run(clientEventId, async () => {
    const write = await begun;
    if (!write.ok) return write;

    const eventId = await resolveBackendWatchEventId(clientEventId);
    if (!eventId.ok) return eventId;
    if (!eventId.data) return write.data.fail.notFound('no_backend_event_for_save', { recoverable: false });
    return storeSave(write.data, eventId.data, saved);
  });
}
