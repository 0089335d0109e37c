import { trimToEmpty } from '@/core/text/trim';

export const SCENE_MEDIA_BUCKET = 'scene-media';
export const HIGHLIGHT_MEDIA_BUCKET = 'highlight-media';
export const PULSE_CLIP_BUCKET = 'pulse-clips';
export const MESSAGE_MEDIA_BUCKET = 'message-media';
/** Photos from earlier releases. The app reads and removes them, but never adds any. */
export const DM_IMAGE_BUCKET_LEGACY = 'dm-images';
export const PROFILE_AVATAR_BUCKET = 'avatars';
export const UGC_QUARANTINE_BUCKET = 'ugc-quarantine';

const MIB = 1024 * 1024;
export const PROFILE_AVATAR_MAX_BYTES = 5 * MIB;
export const DM_IMAGE_MAX_BYTES = 10 * MIB;
export const PULSE_CLIP_MAX_BYTES = 25 * MIB;

export type CapturedMediaPublishMode =
  | 'scene'
  | 'highlight'
  | 'photo_highlight'
  | 'video_highlight'
  | 'video'
  | 'live_clip';

export function isHighlightPublishMode(mode: CapturedMediaPublishMode): boolean {
  return mode === 'highlight' || mode === 'photo_highlight' || mode === 'video_highlight';
}

export function resolveCapturedMediaUploadBucket(mode: CapturedMediaPublishMode): string {
  if (mode === 'scene') return SCENE_MEDIA_BUCKET;
  return isHighlightPublishMode(mode) ? HIGHLIGHT_MEDIA_BUCKET : PULSE_CLIP_BUCKET;
}

export type StorageRef = { bucket: string; objectPath: string };

export function parseSupabaseStorageRef(url: string | null | undefined): StorageRef | null {
  let decoded: string;
  try {
    decoded = decodeURIComponent(trimToEmpty(url));
  } catch {
    return null;
  }
  const [, bucket, path] =
    /\/storage\/v1\/object\/(?:public|sign|authenticated)\/([^/?#]+)\/([^?#]+)/i.exec(decoded) ?? [];
  const objectPath = path?.replace(/\/+$/, '');
  return bucket && objectPath ? { bucket, objectPath } : null;
}
