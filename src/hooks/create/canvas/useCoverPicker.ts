import { useState } from 'react';

import { t } from '@i18n/i18n';

import { coverFromFile } from '@/domain/create/cover/posterTemplates';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isGif } from '@/domain/media/mediaPaths';
import { showAppAlert } from '@/platform/feedback/alerts';
import {
  type PhotoPickResult,
  pickPhoto,
  type PickRefusal,
  pickVideo as pickVideoFile,
} from '@/platform/media/photoPicker';
import { extractLocalVideoScanFrameUris } from '@/services/media/creator/localMedia';
import { explainUnreadableFile } from '@/services/media/unreadableFile';

export type PickedPhoto = Extract<PhotoPickResult, { ok: true }>;

const REFUSALS = {
  camera: ['permissions.cameraNeededTitle', 'create.cover.allowCamera'],
  library: ['permissions.photosNeededTitle', 'create.cover.allowLibrary'],
} as const;

function explainRefusal(source: keyof typeof REFUSALS, { reason }: PickRefusal) {
  const [title, body] = REFUSALS[source];
  if (reason === 'permission_denied') showAppAlert(t(title), t(body));
  else if (reason === 'failed') explainUnreadableFile();
}

/** Fetches a cover from the device. A photo is framed before it is used; an animation or a video is taken whole. */
export function useCoverPicker(onCover: (patch: Partial<CreateDraft>) => void) {
  const [photo, setPhoto] = useState<PickedPhoto | null>(null);

  async function pickFrom(source: 'library' | 'camera') {
    const picked = await pickPhoto({ source, quality: source === 'library' ? 1 : 0.85 });
    if (!picked.ok) return explainRefusal(source, picked);
    const { uri, mimeType } = picked;
    if (isGif(uri, mimeType)) onCover(coverFromFile({ uri, mediaType: 'gif' }));
    else setPhoto(picked);
  }

  async function pickVideo(source: 'library' | 'camera') {
    const picked = await pickVideoFile(source);
    if (!picked.ok) return explainRefusal(source, picked);
    const { uri } = picked;
    const [posterUri] = await extractLocalVideoScanFrameUris(uri);
    onCover(coverFromFile({ uri, mediaType: 'video', posterUri }));
  }

  return { photo, setPhoto, pickFrom, pickVideo };
}
