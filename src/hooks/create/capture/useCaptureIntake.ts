import { CAMERA_COMPOSER_COPY } from '@i18n/copy/create';
import { CAMERA_PERMISSION_COPY } from '@i18n/copy/permissions';
import { t } from '@i18n/i18n';

import { type CapturedMedia, inspectCapturedMediaForPublish } from '@/domain/create/composer/capturedMedia';
import type { CameraComposerFeatureId } from '@/domain/create/composer/composerFeatures';
import { showAppAlert } from '@/platform/feedback/alerts';
import { pickSceneMediaFromLibrary } from '@/platform/media/photoPicker';
import { getLocalFileSize } from '@/platform/storage/localFiles';

import type { CameraComposerControllers } from './useCameraComposerControllers';

export function useCaptureIntake(
  { patchFeature }: Pick<CameraComposerControllers, 'patchFeature'>,
  onCaptured: (media: CapturedMedia) => void,
) {
  function accept(media: CapturedMedia, feature: CameraComposerFeatureId) {
    const { uri, mimeType, byteSize = getLocalFileSize(uri) } = media;
    const inspection = inspectCapturedMediaForPublish({
      localUri: uri,
      byteSize,
      mimeType,
      surface: 'pulse_clip',
    });
    if (inspection.ok) onCaptured(media);
    else patchFeature(feature, { error: inspection.userMessage });
  }

  async function openGallery(mediaKind?: 'image' | 'video') {
    patchFeature('gallery', { error: null, isUploading: true });
    const picked = await pickSceneMediaFromLibrary({ mediaKind });
    patchFeature('gallery', { isUploading: false });

    if (picked.ok) return accept(picked.media, 'gallery');
    if (picked.reason === 'cancelled') return;
    const isDenied = picked.reason === 'permission_denied';
    if (isDenied) showAppAlert(t('permissions.photosNeededTitle'), CAMERA_PERMISSION_COPY.photos);
    const error = isDenied ? CAMERA_PERMISSION_COPY.photos : CAMERA_COMPOSER_COPY.capturePhotoFailed;
    patchFeature('gallery', { error });
  }

  return { accept, openGallery };
}
