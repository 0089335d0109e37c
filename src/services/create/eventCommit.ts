import { createInFlight } from '@/core/async/inFlight';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import type { Json } from '@/core/backend/database.generated';
import { classifyDatabaseError, isPermissionError } from '@/core/backend/databaseErrors';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { formatCreatePublishUserMessage } from '@/domain/create/publishErrorCopy';
import { logPublishAuthDiagnostics } from '@/services/pulse/content/publishDiagnostics';

import { refuseKnownEventError } from './eventRow';

/** `isNew` is false for an event that an earlier attempt stored, perhaps with older texts. */
type Commit = { eventId: string; isNew: boolean };

export type EventReviewRequest = { enqueueReview: boolean; reviewReason: string };

const commits = createInFlight<BackendResult<Commit>>();

/** A failed lookup counts as "not found": the backend stores each attempt once anyway. */
export async function findEventIdByClientPublishId(
  { client, userId }: MemberOperation,
  clientPublishId: string,
): Promise<string | null> {
  const { data } = await client
    .from('watch_events')
    .select('id')
    .eq('created_by', userId)
    .eq('source_payload->>client_publish_id', clientPublishId)
    .limit(1)
    .maybeSingle();
  return data?.id ?? null;
}

function commitFailure({ userId, fail }: MemberOperation, error: unknown): BackendErrorResult {
  if (isPermissionError(error)) void logPublishAuthDiagnostics('event_publish');
  return (
    refuseKnownEventError(error) ??
    // Sent again, it is the same event. So its draft is what matters, whether or not an answer came.
    fail.withCode(
      classifyDatabaseError(error),
      connectivityMessageFromUnknown(error) || 'publish_my_event_failed',
      {
        recoverable: true,
        cause: error,
        userMessage: () =>
          formatCreatePublishUserMessage({
            cause: error,
            userId,
            actionType: 'create_event',
            table: 'watch_events',
          }),
      },
    )
  );
}

/** Stores a new event once, however often and from however many places its publish is attempted. */
export async function commitPublishedWatchEvent(
  write: MemberOperation,
  event: Json,
  clientPublishId: string,
  { enqueueReview, reviewReason }: EventReviewRequest,
): Promise<BackendResult<Commit>> {
  const { client, userId, account, fail } = write;
  const key = `${userId}:${clientPublishId}`;
  const running = commits.get(key);
  if (running) {
    const commit = await running;
    return commit.ok ? createBackendSuccess({ ...commit.data, isNew: false }) : commit;
  }

  return commits.run(key, async () => {
    const known = await findEventIdByClientPublishId(write, clientPublishId);
    if (!account.isCurrent()) return fail.accountChanged();
    if (known) return createBackendSuccess({ eventId: known, isNew: false });

    const { data, error } = await client.rpc('publish_my_event', {
      p_event: event,
      p_enqueue_review: enqueueReview,
      p_review_reason: reviewReason,
    });
    if (!error && isUuid(data)) return createBackendSuccess({ eventId: data, isNew: true });

    // The event may have been stored although the answer was lost.
    const stored = await findEventIdByClientPublishId(write, clientPublishId);
    return stored ? createBackendSuccess({ eventId: stored, isNew: true }) : commitFailure(write, error);
  });
}
