/*
 * Stores a clip or story for an event as a row in `pulse_clips` that points to media already
 * uploaded. Both exported functions share `publishToEvent` and differ only in the kind they pass.
 * It checks the id, obtains a client and account from `beginPulseWrite`, inserts the row, and then
 * either reports the failure or has the profile and the feed updated.
 */
import { isNetworkError, isPermissionError } from '@/core/backend/databaseErrors';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { removeAuthorMediaBestEffort } from '@/services/pulse/content/authorMedia';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { beginPulseWrite } from '@/services/pulse/pulseWrite';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** Media that is already uploaded, to be shown to an event's members. */
export type EventClipInput = { eventId: string; mediaUrl: string; thumbnailUrl?: string };

const DISABLED_MESSAGES = {
  clip: 'Clip publishing is not enabled in this build yet.',
  story: 'Scene clip publishing is not enabled in this build yet.',
};

async function publishToEvent(
  kind: keyof typeof DISABLED_MESSAGES,
  { eventId, mediaUrl, thumbnailUrl }: EventClipInput,
): Promise<BackendResult<{ clipId: string }>> {
  // Checked before the write begins, so a card that exists only on the device never leads to a
  // request.
  if (!isUuid(eventId))
    return createBackendError('VALIDATION_ERROR', 'event_id_not_backend_uuid', {
      sourceStatus: 'fallback',
      recoverable: false,
    });
  const write = await beginPulseWrite(kind, DISABLED_MESSAGES[kind]);
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const { data, error } = await client
    .from('pulse_clips')
    .insert({
      event_id: eventId,
      creator_id: userId,
      content_kind: kind,
      media_url: mediaUrl,
      thumbnail_url: thumbnailUrl,
      visibility: 'event_only',
    })
    .select('id')
    .single();
  // Comes before the error handling, so a result for the previous account neither removes media
  // nor reloads the new account's profile.
  if (!account.isCurrent()) return fail.accountChanged();

  // Without an answer the row may have been stored, so its media must stay.
  if (error && isNetworkError(error))
    return fail.fromDatabase(error, { message: `${kind}_write_failed`, sourceStatus: 'fallback' });
  // Here the backend has answered and refused the row, so nothing will show the uploaded file. Its
  // removal isn't awaited and doesn't change the reported error.
  if (error) {
    void removeAuthorMediaBestEffort({ authorId: userId, urls: [mediaUrl] });
    return fail.fromDatabase(error, { sourceStatus: 'fallback', recoverable: isPermissionError(error) });
  }

  // Not awaited: the clip is already stored, so the caller gets its id without waiting for the
  // profile.
  void useProfileStore.getState().reloadProfile();
  notifyLocalPulseContentPublished();
  return createBackendSuccess({ clipId: data.id });
}

export const createPulseClip = (input: EventClipInput) => publishToEvent('clip', input);
export const createPulseStory = (input: EventClipInput) => publishToEvent('story', input);
