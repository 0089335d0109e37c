import { useEffect, useRef, useState } from 'react';

import { t } from '@i18n/i18n';

import { coverFromFile } from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isGif } from '@/domain/media/mediaPaths';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { showAppAlert } from '@/platform/feedback/alerts';
import { type PhotoPickResult, pickPhoto, type PickRefusal, pickVideo } from '@/platform/media/photoPicker';
import { canShowVideo } from '@/platform/media/videoPicture';
import { extractLocalVideoScanFrameUris } from '@/services/media/creator/localMedia';
import { explainUnreadableFile } from '@/services/media/unreadableFile';

export type PickedPhoto = Extract<PhotoPickResult, { ok: true }>;

const REFUSALS = {
  camera: ['permissions.cameraNeededTitle', 'create.cover.allowCamera'],
  library: ['permissions.photosNeededTitle', 'create.cover.allowLibrary'],
} as const;

const SOURCES = {
  photo: { from: 'library', isVideo: false },
  camera: { from: 'camera', isVideo: false },
  video: { from: 'library', isVideo: true },
  videoCamera: { from: 'camera', isVideo: true },
} as const;

export type CoverSource = keyof typeof SOURCES;

function explainRefusal(from: keyof typeof REFUSALS, { reason }: PickRefusal) {
  const [title, body] = REFUSALS[from];
  if (reason === 'permission_denied') showAppAlert(t(title), t(body));
  else if (reason === 'failed') explainUnreadableFile();
}

/** A video may play well although no preview picture could be made of it. */
async function explainMissingPoster(videoUri: string) {
  if (await canShowVideo(videoUri)) return;
  showAppAlert(t('states.videoUnsupported'), t('create.capturedMedia.unsupported'));
}

/** A phone may need minutes to convert a video, so the result is ignored if the picker has been closed. */
export function useCoverPicker(isOpen: boolean, onCover: (patch: Partial<CreateDraft>) => void) {
  const [photo, setPhoto] = useState<PickedPhoto | null>(null);
  const { running, attempt } = useSingleAttempt<CoverSource>();
  const isWanted = useRef(false);
  useEffect(() => {
    isWanted.current = isOpen;
    return () => void (isWanted.current = false);
  }, [isOpen]);

  async function pickPhotoFrom(from: 'library' | 'camera') {
    const picked = await pickPhoto({ source: from, quality: from === 'library' ? 1 : 0.85 });
    if (!isWanted.current) return;
    if (!picked.ok) explainRefusal(from, picked);
    else if (isGif(picked.uri, picked.mimeType))
      onCover(coverFromFile({ uri: picked.uri, mediaType: 'gif' }));
    else setPhoto(picked);
  }

  async function pickVideoFrom(from: 'library' | 'camera') {
    const picked = await pickVideo(from);
    const [posterUri] = picked.ok ? await extractLocalVideoScanFrameUris(picked.uri) : [];
    if (!isWanted.current) return;
    if (!picked.ok) return explainRefusal(from, picked);
    onCover(coverFromFile({ uri: picked.uri, mediaType: 'video', posterUri }));
    if (!posterUri) void explainMissingPoster(picked.uri);
  }

  const pick = (source: CoverSource) =>
    void attempt(source, () => {
      const { from, isVideo } = SOURCES[source];
      return isVideo ? pickVideoFrom(from) : pickPhotoFrom(from);
    });

  return { photo, setPhoto, running, pick };
}
