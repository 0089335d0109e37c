/*
 * Decides whether a captured or picked file may go on to publishing, judging by its address, size
 * and MIME type. The checks run in order and the first that fails determines the refusal, which
 * carries both a code for the program and a translated text for the member.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { isFiniteNumber } from '@/core/values/read';
import { PULSE_CLIP_MAX_BYTES } from '@/domain/media/mediaBuckets';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { isAllowedMediaMimeForSurface, type MediaUploadSurface } from '@/domain/media/uploadPolicy';

export const SCENE_CLIP_MAX_DURATION_SEC = 15;
export const GO_LIVE_CLIP_MAX_DURATION_SEC = 60;
export const SCENE_CLIP_MAX_BYTES = PULSE_CLIP_MAX_BYTES;

export type CapturedMedia = {
  uri: string;
  mediaType: 'image' | 'video';
  /** Known only for picked files. */
  byteSize?: number;
  mimeType?: string;
};

type RefusalCode =
  | 'captured_media_missing_uri'
  | 'captured_media_empty'
  | 'captured_media_too_large'
  | 'captured_media_mime_not_allowed';
export type CapturedMediaInspection = { ok: true } | { ok: false; code: RefusalCode; userMessage: string };

/** An unknown size is accepted here, because the upload checks the real size. */
export function inspectCapturedMediaForPublish({
  localUri,
  byteSize,
  maxBytes = SCENE_CLIP_MAX_BYTES,
  mimeType,
  surface,
}: {
  localUri?: MaybeText;
  byteSize?: number | null;
  maxBytes?: number;
  mimeType?: MaybeText;
  surface: MediaUploadSurface;
}): CapturedMediaInspection {
  // The code is also the last part of the translation key, so each new code needs a text under the
  // same prefix.
  const refuse = (code: RefusalCode): CapturedMediaInspection => ({
    ok: false,
    code,
    userMessage: t(`create.capturedMedia.refused.${code}`),
  });

  if (!isLocalMediaUri(localUri)) return refuse('captured_media_missing_uri');
  if (isFiniteNumber(byteSize) && byteSize <= 0) return refuse('captured_media_empty');
  // A file of exactly `maxBytes` still passes. A size that is null, undefined or NaN skips both
  // size checks.
  if (isFiniteNumber(byteSize) && byteSize > maxBytes) return refuse('captured_media_too_large');
  // A missing type passes, and only a known type that the surface doesn't allow is refused.
  if (mimeType && !isAllowedMediaMimeForSurface(surface, mimeType)) {
    return refuse('captured_media_mime_not_allowed');
  }
  return { ok: true };
}
