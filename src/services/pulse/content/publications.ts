import { getSupabaseSafe } from '@/core/backend/client';
import type { Json, TablesInsert } from '@/core/backend/database.generated';
import { isPermissionError } from '@/core/backend/databaseErrors';
import { createClientMutationId } from '@/core/backend/mutationId';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import type { PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { isChatPolicyBlockedError } from '@/domain/messages/chatPolicy';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import {
  cancelCreatorMediaUploadIntent,
  invokeProcessCreatorMediaAssets,
  mapRpcError,
} from '@/services/media/creator/uploadIntents';

import { beginPulseWrite } from '../pulseWrite';
import { logPublishAuthDiagnostics } from './publishDiagnostics';

/**
 * One attempt to publish a draft. The server refuses an attempt after one with a higher number. Withdraw an attempt that
 * failed before you make the next one. Otherwise, the server keeps what it has published.
 */
export type PublicationAttempt = { publicationId: string; attempt: number };

type PulseContent = {
  clips?: Omit<TablesInsert<'pulse_clips'>, 'creator_id' | 'media_url'>[];
  posts?: Omit<TablesInsert<'pulse_posts'>, 'creator_id'>[];
  media?: PreparedCreatorMediaUpload | null;
};

let latestAttempt = 0;

/** The number is based on the time, so that later attempts have higher numbers, even after a restart. */
export function beginPublicationAttempt(publicationId = createClientMutationId()): PublicationAttempt {
  latestAttempt = Math.max(Date.now(), latestAttempt + 1);
  return { publicationId, attempt: latestAttempt };
}

export async function publishPulseContent(
  { publicationId, attempt }: PublicationAttempt,
  { clips = [], posts = [], media }: PulseContent,
  abortSignal?: AbortSignal,
): Promise<BackendResult<string[]>> {
  const abandonFile = () => media && void cancelCreatorMediaUploadIntent(media.assetId);
  if (abortSignal?.aborted) {
    abandonFile();
    return uploadAborted();
  }
  const write = await beginPulseWrite('publish', 'outcomes.publishingDisabled');
  if (!write.ok) return write;

  const { client, account, fail } = write.data;
  const { data, error } = await withTransientRetry(() =>
    client.rpc('publish_pulse_content', {
      p_publication_id: publicationId,
      p_attempt: attempt,
      p_clips: clips satisfies Json,
      p_posts: posts satisfies Json,
      p_asset_id: media?.assetId,
      p_scan_frame_paths: media?.scanFramePaths,
    }),
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) {
    abandonFile();
    const isForEvent = [...clips, ...posts].some(({ event_id }) => event_id);
    if (isForEvent && error.message.includes('row-level security'))
      return fail.notFound('event_closed', {
        sourceStatus: 'fallback',
        recoverable: false,
        userMessage: 'create.publishing.eventClosed',
      });
    if (isChatPolicyBlockedError(error))
      return fail.invalid('blocked_by_policy', {
        sourceStatus: 'backend',
        recoverable: false,
        userMessage: 'outcomes.wordsRefused',
      });
    if (error.message === 'event_was_opened')
      return fail.invalid(error.message, {
        sourceStatus: 'backend',
        recoverable: false,
        userMessage: 'create.publishing.eventOpened',
      });
    if (isPermissionError(error)) void logPublishAuthDiagnostics('pulse_content');
    else if (media) return mapRpcError('publish', error);
    return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  }
  if (media) invokeProcessCreatorMediaAssets(media.assetId);
  return createBackendSuccess(data);
}

/** Checks the draft's latest attempt if none is given. Returns null if this can't be checked now. */
export async function isPublished({
  publicationId,
  attempt,
}: Pick<PublicationAttempt, 'publicationId'> & Partial<PublicationAttempt>): Promise<boolean | null> {
  const client = getSupabaseSafe();
  const answer = await client?.rpc('is_published', { p_publication_id: publicationId, p_attempt: attempt });
  return answer?.data ?? null;
}

/**
 * Removes what an attempt created. But an event stays if it is already in use, or was edited since. If the attempt's
 * request arrives only later, it creates nothing.
 */
export async function withdrawPublication({
  publicationId,
  attempt,
}: PublicationAttempt): Promise<BackendResult<void>> {
  const write = await beginWrite({ feature: 'pulse', action: 'withdrawPublication' });
  if (!write.ok) return write;
  const { client, fail } = write.data;
  const { error } = await withTransientRetry(() =>
    client.rpc('withdraw_publication', { p_publication_id: publicationId, p_attempt: attempt }),
  );
  return error ? fail.fromDatabase(error) : createBackendSuccess(undefined);
}
