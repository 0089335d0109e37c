import { useState } from 'react';

import type { CommentTarget, PendingCommentMedia } from '@/domain/comments/comment';
import { showAppAlert } from '@/platform/alerts';
import { pickPhoto } from '@/platform/photoPicker';
import { discardCommentMedia, uploadCommentMedia } from '@/services/comments/commentMediaUpload';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

/** `upload` is missing while the file is on its way. */
export type CommentPhoto = { uri: string; width: number; height: number; upload?: PendingCommentMedia };

/** The photo attached to a comment that is being written. */
export function useCommentPhoto(target: CommentTarget, onError: (message: string) => void) {
  const { t } = useAppTranslation();
  const [photo, setPhoto] = useState<CommentPhoto | null>(null);

  async function attach() {
    const picked = await pickPhoto({ source: 'library', quality: 1 });
    if (!picked.ok) {
      if (picked.reason === 'permission_denied')
        showAppAlert(t('permissions.photosNeededTitle'), t('permissions.photosForComments'));
      return;
    }

    const { uri, width, height, mimeType } = picked;
    setPhoto({ uri, width, height });
    const result = await uploadCommentMedia(uri, target, mimeType);
    setPhoto(result.ok ? { uri, width, height, upload: result.data } : null);
    if (!result.ok) onError(translateKnownCopy(result.error.userMessage, t));
  }

  function remove() {
    discardCommentMedia(photo?.upload);
    setPhoto(null);
  }

  return { photo, setPhoto, attach, remove, isUploading: photo !== null && !photo.upload };
}
