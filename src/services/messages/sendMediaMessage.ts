import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isGif } from '@/domain/media/mediaPaths';
import type { StoredMedia } from '@/domain/media/mediaUploads';
import type { DmMessage } from '@/domain/messages/dmMessage';
import type { DmAttachmentDetails } from '@/domain/messages/messageMetadata';
import { DM_VOICE_BODY } from '@/domain/messages/voiceMessage';
import { shrinkImage } from '@/platform/media/imageShrinking';
import { canSavePictures } from '@/platform/media/pictureSaving';
import { uploadMedia } from '@/services/media/mediaUpload';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';
import { isLocalMediaReadable, readLocalMediaUploadBody } from '@/services/media/uploadBody';

import { isGifFile } from '../../../supabase/functions/_shared/gifMetadata';
import { findSentMessage } from './messageReads';
import { confirmStoredMessage, sendMessage } from './sendMessage';

export type OutgoingMedia = {
  type: 'image' | 'voice' | 'video';
  localUri: string;
  width?: number;
  height?: number;
  durationMs?: number;
  mimeType?: string;
  caption?: string;
};

function describeBody({ type, caption, mimeType }: OutgoingMedia): string {
  if (type === 'voice') return DM_VOICE_BODY;
  if (type === 'video') return '📹 Video';
  return caption?.trim() || (mimeType === 'image/gif' ? 'GIF' : 'Photo');
}

function describeFile(media: OutgoingMedia, file: StoredMedia): DmAttachmentDetails {
  return {
    media_path: file.objectPath,
    mime_type: file.contentType,
    width: media.width,
    height: media.height,
    duration_ms: media.durationMs,
    size_bytes: file.byteLength,
    caption: media.caption?.trim() || undefined,
  };
}

const MAX_EDGE = 2048;
const QUALITY = 0.85;

/** Reads the file, because the name of a photo may wrongly end with ".gif". */
async function isAnimated({ type, localUri, mimeType }: OutgoingMedia): Promise<boolean> {
  if (type !== 'image' || !isGif(localUri, mimeType)) return false;
  return isGifFile((await readLocalMediaUploadBody(localUri, Infinity, 'dm_image')).bytes);
}

/** A photo loses its location when it is encoded again. A GIF stays as it is, because it would lose its animation. */
async function prepareFile(
  { fail }: MemberOperation,
  media: OutgoingMedia,
): Promise<BackendResult<{ uri: string; mimeType?: string }>> {
  const { type, localUri: uri, mimeType } = media;
  if (type !== 'image' || (await isAnimated(media))) return createBackendSuccess({ uri, mimeType });

  const photo = await shrinkImage(uri, MAX_EDGE, QUALITY).catch(() => null);
  if (photo) return createBackendSuccess({ uri: photo });
  return canSavePictures()
    ? fail.invalid('dm_image_unreadable', { recoverable: false, userMessage: 'create.cover.unreadable' })
    : fail.invalid('dm_image_protected', { userMessage: 'outcomes.picturesProtected' });
}

/** If the file no longer exists, the error asks the member to choose another file, because a retry can't help. */
async function upload(
  write: MemberOperation,
  media: OutgoingMedia,
  folder: string,
): Promise<BackendResult<StoredMedia>> {
  try {
    const prepared = await prepareFile(write, media);
    const file = prepared.ok
      ? await uploadMedia(write, `dm_${media.type}`, { ...prepared.data, folder })
      : prepared;
    if (file.ok || (await isLocalMediaReadable(media.localUri))) return file;
  } catch (error) {
    if (await isLocalMediaReadable(media.localUri)) throw error;
  }
  return write.fail.invalid('dm_media_gone', {
    recoverable: false,
    userMessage: 'outcomes.dmMediaGone',
  });
}

export const sendMediaMessage = neverThrowing(
  { feature: 'dm', message: 'dm_send_failed', userMessage: 'outcomes.uploadFailed' },
  async (
    conversationId: string,
    media: OutgoingMedia,
    attemptId?: string,
  ): Promise<BackendResult<DmMessage>> => {
    const write = await beginWrite({ feature: 'dm', action: 'send', kind: 'dm' });
    if (!write.ok) return write;

    const { account, fail } = write.data;
    if (!isUuid(conversationId)) return fail.invalid('invalid_conversation_id', { recoverable: false });
    const clientMutationId = resolveMutationAttemptId(attemptId);
    const body = describeBody(media);
    const options = { clientMutationId, messageType: media.type, attachmentType: media.type };

    const earlier = attemptId ? await findSentMessage(write.data, clientMutationId) : null;
    if (!account.isCurrent()) return fail.accountChanged('dm_send_session_changed');
    if (earlier?.error) return fail.fromDatabase(earlier.error);
    if (earlier?.data) return confirmStoredMessage(write.data, earlier.data, { conversationId, body });

    const file = await upload(write.data, media, conversationId);
    if (!file.ok) return file;

    const sent = await sendMessage(conversationId, body, {
      ...options,
      attachmentMetadata: describeFile(media, file.data),
    });
    // The text was refused. The sender must write a new message, so this file isn't needed any more.
    if (!sent.ok && sent.error.message === 'blocked_by_policy')
      void removeStorageObjectBestEffort(file.data.bucket, file.data.objectPath);
    return sent;
  },
);
