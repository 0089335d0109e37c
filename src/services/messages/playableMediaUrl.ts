import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import {
  DM_IMAGE_BUCKET_LEGACY,
  MESSAGE_MEDIA_BUCKET,
  parseSupabaseStorageRef,
  type StorageRef,
} from '@/domain/media/mediaBuckets';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { signStorageUrl } from '@/services/media/signedUrls';

function findStorageRef(mediaUrl: MaybeText, storagePath: MaybeText): StorageRef | null {
  if (isLocalMediaUri(mediaUrl)) return null;
  const objectPath = storagePath?.trim();
  return (
    parseSupabaseStorageRef(mediaUrl) ?? (objectPath ? { bucket: MESSAGE_MEDIA_BUCKET, objectPath } : null)
  );
}

export function dmMediaUrlNeedsSigning(mediaUrl: MaybeText, storagePath?: MaybeText): boolean {
  return findStorageRef(mediaUrl, storagePath) !== null;
}

export async function resolveDmMediaPlayableUrl(
  mediaUrl: MaybeText,
  { storagePath }: { storagePath?: MaybeText } = {},
): Promise<string | null> {
  const ref = findStorageRef(mediaUrl, storagePath);
  if (!ref) return trimToNull(mediaUrl);

  for (const bucket of unique([ref.bucket, MESSAGE_MEDIA_BUCKET, DM_IMAGE_BUCKET_LEGACY])) {
    const url = await signStorageUrl({ ...ref, bucket });
    if (url) return url;
  }
  return null;
}
