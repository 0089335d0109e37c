import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { CommentTarget, PendingCommentMedia } from '@/domain/comments/comment';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  COMMENT_MEDIA_PERMISSION_DENIED,
  COMMENT_MEDIA_PICKER_CANCELLED,
  discardCommentMedia,
  pickAndUploadCommentMedia,
  type PickedCommentMedia,
} from '@/services/comments/commentMediaUpload';

/** `upload` is missing while the file is being uploaded. */
export type CommentPhoto = PickedCommentMedia & { upload?: PendingCommentMedia };

export function useCommentPhoto(target: CommentTarget, onError: (message: string) => void) {
  const { t } = useAppTranslation();
  const [photo, setPhoto] = useState<CommentPhoto | null>(null);

  function showCommentMediaPermissionAlert() {
    showAppAlert(t('permissions.photosNeededTitle'), t('permissions.photosForComments'));
  }

  async function attach() {
    const result = await pickAndUploadCommentMedia(target, setPhoto);
    setPhoto(result.ok ? result.data : null);
    if (result.ok || result.error.message === COMMENT_MEDIA_PICKER_CANCELLED) return;

    if (result.error.message === COMMENT_MEDIA_PERMISSION_DENIED) showCommentMediaPermissionAlert();
    else onError(result.error.userMessage);
  }

  function remove() {
    discardCommentMedia(photo?.upload);
    setPhoto(null);
  }

  return { photo, setPhoto, attach, remove, isUploading: photo !== null && !photo.upload };
}
