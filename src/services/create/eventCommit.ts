import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import type { Json } from '@/core/backend/database.generated';
import { classifyDatabaseError, isNetworkError, isPermissionError } from '@/core/backend/databaseErrors';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { containsAny } from '@/core/text/words';
import { formatCreatePublishUserMessage } from '@/domain/create/publishErrorCopy';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { invokeProcessCreatorMediaAssets, mapRpcError } from '@/services/media/creator/uploadIntents';
import type { PublicationAttempt } from '@/services/pulse/content/publications';
import { logPublishAuthDiagnostics } from '@/services/pulse/content/publishDiagnostics';

import { normalizeWatchEventWriteFailure, refuseKnownEventError } from './eventRow';

export type EventReviewRequest = { enqueueReview: boolean; reviewReason: string };

type EventCommit = EventReviewRequest & {
  /** All columns of a new event. For a stored event, the changed columns are enough. */
  event: Json;
  eventId?: string;
  /** The co-hosts. If undefined, they stay the same. */
  hostIds?: string[];
  cover?: PreparedCreatorMediaUpload;
};

const COVER_FAULTS = ['creator_media', 'quarantine_object', 'byte_size'];

function commitFailure(
  { userId, fail }: MemberOperation,
  { eventId, cover }: EventCommit,
  error: { message: string },
): BackendErrorResult {
  if (cover && containsAny(error.message, COVER_FAULTS)) return mapRpcError('publish', error);
  // After a lost response, the edit may have been stored, so tell the host. If `isUnanswered` were true,
  // `attemptPublication` would replace this text with an ordinary failure.
  if (eventId && isNetworkError(error))
    return fail.withCode('NETWORK_ERROR', error.message, {
      isUnanswered: false,
      userMessage: 'errors.unanswered',
    });
  if (eventId) return normalizeWatchEventWriteFailure(error);
  if (isPermissionError(error)) void logPublishAuthDiagnostics('event_publish');
  return (
    refuseKnownEventError(error) ??
    fail.withCode(
      classifyDatabaseError(error),
      connectivityMessageFromUnknown(error) || 'publish_my_event_failed',
      {
        recoverable: true,
        isUnanswered: false,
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

/**
 * Stores an event with its hosts and cover in one transaction. If several attempts arrive in a different order, the
 * latest attempt counts.
 */
export async function commitPublishedWatchEvent(
  write: MemberOperation,
  commit: EventCommit,
  { attempt }: PublicationAttempt,
): Promise<BackendResult<string>> {
  const { client, account, fail } = write;
  const { event, eventId, hostIds, cover, enqueueReview, reviewReason } = commit;
  const { data, error } = await withTransientRetry(() =>
    client.rpc('publish_my_event', {
      p_event: event,
      p_enqueue_review: enqueueReview,
      p_review_reason: reviewReason,
      p_attempt: attempt,
      p_event_id: eventId,
      p_host_ids: hostIds,
      p_scan_frame_paths: cover?.scanFramePaths,
    }),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return commitFailure(write, commit, error);
  if (cover) invokeProcessCreatorMediaAssets(cover.assetId);
  return createBackendSuccess(data);
}
