/*
 * Publishes a clip whose media has already been uploaded. The input is checked first, then write
 * access is obtained, and then the row is inserted, or updated if an earlier attempt with the same
 * publish id has stored it. Only after a successful write, and only if the same account is still
 * signed in, are the activity line, the profile and the local feeds brought up to date. Callers
 * get a result value for refusals and database errors alike.
 */
import { isPermissionError, isUniqueViolation } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import {
  buildPulseClipRow,
  type CreatePulseClipInput,
  resolveClipMediaUrl,
} from '@/domain/pulse/clips/clipPublish';
import { invalidatePromotableContent } from '@/services/create/promotableContent';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import { createPulseActivityFromClip } from '@/services/pulse/content/clipActivity';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { beginPulseWrite } from '@/services/pulse/pulseWrite';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const fail = createFailures({ feature: 'pulse', action: 'clip' });

/**
 * Maps each database column to its input field. The column name ends up in the error: an `eventId`
 * of `abc` gives `event_id_not_backend_uuid`.
 */
const LINKS = { event_id: 'eventId', place_id: 'placeId', match_id: 'matchId', team_id: 'teamId' } as const;

function refuse(message: string, userMessage?: string): BackendErrorResult {
  return fail.invalid(message, { sourceStatus: 'fallback', recoverable: false, userMessage });
}

/**
 * Returns the first fault in the order city, media, links, or null if there is none.
 */
function findFault(input: CreatePulseClipInput): BackendErrorResult | null {
  if (!trimToNull(input.cityKey))
    return refuse('pulse_clip_city_key_required', 'Select a city before publishing your clip.');
  if (!resolveClipMediaUrl(input.mediaUrl)) {
    return refuse(
      'pulse_clip_media_required',
      trimToNull(input.mediaUrl)
        ? 'Upload the clip before publishing.'
        : 'Add a video or photo before publishing.',
    );
  }
  // Links are optional, so a missing or blank id passes. Only text that isn't a UUID counts as
  // malformed.
  const malformed = Object.entries(LINKS).find(([, field]) => {
    const id = trimToNull(input[field]);
    return id !== null && !isUuid(id);
  });
  return malformed ? refuse(`${malformed[0]}_not_backend_uuid`) : null;
}

/** A clip that an earlier attempt of this publish has stored takes over what its author changed since. */
async function storeClip({ client, userId, account }: MemberOperation, input: CreatePulseClipInput) {
  // The same id goes into the new row and into the search for an earlier one, so a retry finds its
  // clip only if the caller sends the same `clientPublishId` again.
  const publishId = resolveMutationAttemptId(input.clientPublishId);
  const mediaUrl = resolveClipMediaUrl(input.mediaUrl) ?? '';
  const row = buildPulseClipRow(input, { creatorId: userId, mediaUrl, publishId });
  const inserted = await withTransientRetry(
    () => client.from('pulse_clips').insert(row).select('id').single(),
    account.isCurrent,
  );
  // A unique violation means that this publish already has a row. Any other outcome, success or
  // error, goes back as it is, with the activity line still to be written.
  if (!isUniqueViolation(inserted.error)) return { ...inserted, isTold: false };

  const { caption, visibility, content_kind } = row;
  // Caption and visibility are the only columns that a retry changes; the rest stays as first
  // stored. The match on creator and content kind keeps the update to the one clip of this
  // publish.
  const earlier = await client
    .from('pulse_clips')
    .update({ caption, visibility })
    .match({ creator_id: userId, content_kind })
    .eq('metadata->>client_publish_id', publishId)
    .select('id, activity:pulse_activity(id)')
    .single();
  // With no activity stored, the length is 0 and the line is still to be written. With one stored,
  // `isTold` is true, and a retry doesn't announce the clip twice.
  return { ...earlier, isTold: earlier.data?.activity.length !== 0 };
}

/** Writes one clip and the line of activity about it. A repeated publish answers the clip that it made before. */
export async function createPulseClip(
  input: CreatePulseClipInput,
): Promise<BackendResult<{ clipId: string }>> {
  const fault = findFault(input);
  if (fault) return fault;
  const write = await beginPulseWrite('clip', 'Clip publishing is not enabled in this build yet.');
  if (!write.ok) return write;
  // Last look at the signal before the row is sent.
  if (input.abortSignal?.aborted) return uploadAborted();

  const { data, error, isTold } = await storeClip(write.data, input);
  // Comes before the error handling and the refreshes, so an answer that belongs to the previous
  // account doesn't touch the stores of the next one.
  if (!write.data.account.isCurrent()) return fail.accountChanged();
  if (error) {
    return fail.fromDatabase(error, {
      unreachable: 'clip_write_failed',
      sourceStatus: 'fallback',
      ...(isPermissionError(error) && {
        recoverable: true,
        userMessage: 'Could not publish. Please try again.',
      }),
    });
  }

  // A live tells of its clips itself.
  if (!isTold && !isUuid(input.liveSessionId?.trim()))
    void createPulseActivityFromClip({ ...input, cityKey: input.cityKey.trim(), clipId: data.id });
  // Not awaited: the clip is stored, and the caller's answer doesn't depend on the reload.
  void useProfileStore.getState().reloadProfile();
  invalidatePromotableContent();
  notifyLocalPulseContentPublished();
  return createBackendSuccess({ clipId: data.id });
}
