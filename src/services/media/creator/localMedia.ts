import { withTimeout } from '@/core/async/timeout';
import { trimToEmpty } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import {
  CREATOR_MEDIA_SCAN_FRAME_MAX_WIDTH,
  resolveVideoScanTimesSeconds,
} from '@/domain/media/creatorMedia';
import { isRemoteMediaUri } from '@/domain/media/mediaUri';
import { shrinkImage } from '@/platform/media/imageShrinking';
import { captureVideoFrames } from '@/platform/media/videoFrames';
import { getLocalFileSize } from '@/platform/storage/localFiles';

import { readLocalMediaType } from '../uploadBody';

const UPLOAD_IMAGE_MAX_EDGE = 1440;
const UPLOAD_IMAGE_COMPRESS = 0.75;
const SKIP_RECOMPRESS_MAX_BYTES = 400_000;
const STILLS_TIMEOUT_MS = 30 * SECOND_MS;

async function isAnimated(uri: string): Promise<boolean> {
  return /\.(gif|apng)($|\?)/i.test(uri) || /gif|apng/.test((await readLocalMediaType(uri)) ?? '');
}

export async function compressImageForUpload(reference: string): Promise<string> {
  const uri = trimToEmpty(reference);
  if (!uri || isRemoteMediaUri(uri) || (await isAnimated(uri))) return reference;
  const size = getLocalFileSize(uri) ?? 0;
  if (size > 0 && size <= SKIP_RECOMPRESS_MAX_BYTES) return reference;

  const smaller = await shrinkImage(uri, UPLOAD_IMAGE_MAX_EDGE, UPLOAD_IMAGE_COMPRESS).catch(() => '');
  return smaller.trim() || reference;
}

export async function extractLocalVideoScanFrameUris(reference: string): Promise<string[]> {
  const uri = trimToEmpty(reference);
  if (!uri) return [];
  const stills = captureVideoFrames(uri, resolveVideoScanTimesSeconds, CREATOR_MEDIA_SCAN_FRAME_MAX_WIDTH);
  return withTimeout(stills, STILLS_TIMEOUT_MS).catch(() => []);
}
