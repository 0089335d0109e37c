import { useEffect, useRef } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { pickPhoto, pickVideo } from '@/platform/media/photoPicker';
import type { OutgoingMedia } from '@/services/messages/sendMediaMessage';

const SOURCES = {
  library: {
    type: 'image',
    pick: () => pickPhoto({ source: 'library', quality: 1 }),
    deniedTitle: 'permissions.photosNeededTitle',
    deniedBody: 'permissions.photosForChat',
  },
  camera: {
    type: 'image',
    pick: () => pickPhoto({ source: 'camera' }),
    deniedTitle: 'permissions.cameraNeededTitle',
    deniedBody: 'permissions.cameraForChatPhoto',
  },
  video: {
    type: 'video',
    pick: () => pickVideo('library'),
    deniedTitle: 'permissions.videoNeededTitle',
    deniedBody: 'permissions.videosForChat',
  },
} as const;

export type MediaSource = keyof typeof SOURCES;

export function useMediaAttachments(onPicked: (media: OutgoingMedia) => void) {
  const { t } = useAppTranslation();
  const { running, attempt } = useSingleAttempt<MediaSource>();
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => void (isShown.current = false);
  }, []);

  async function attachFrom(source: MediaSource) {
    const { type, pick, deniedTitle, deniedBody } = SOURCES[source];
    const picked = await pick();
    if (!isShown.current) return;
    if (picked.ok) {
      const { uri, ...details } = picked;
      onPicked({ type, localUri: uri, ...details });
    } else if (picked.reason === 'failed')
      showAppAlert(t('messaging.uploadFailedTitle'), t('messaging.videoFailedBody'));
    else if (picked.reason === 'permission_denied') showAppAlert(t(deniedTitle), t(deniedBody));
  }

  return {
    isPicking: running !== null,
    attach: (source: MediaSource) => void attempt(source, () => attachFrom(source)),
  };
}
