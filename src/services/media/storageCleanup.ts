import { getSupabaseSafe } from '@/core/backend/client';
import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import {
  DM_IMAGE_BUCKET_LEGACY,
  MESSAGE_MEDIA_BUCKET,
  parseSupabaseStorageRef,
  UGC_QUARANTINE_BUCKET,
} from '@/domain/media/mediaBuckets';

export async function removeStorageObjectBestEffort(bucket: string, objectPath: string): Promise<void> {
  if (!bucket.trim() || !objectPath.trim()) return;
  await getSupabaseSafe()
    ?.storage.from(bucket.trim())
    .remove([objectPath.trim()])
    .catch(() => undefined);
}

export async function removeOwnedMediaBestEffort(media: {
  mediaUrl?: string | null;
  objectPath?: string | null;
  extraBuckets?: readonly string[];
}): Promise<void> {
  const published = parseSupabaseStorageRef(media.mediaUrl);
  if (published) await removeStorageObjectBestEffort(published.bucket, published.objectPath);

  const objectPath = trimToNull(media.objectPath);
  if (!objectPath) return;

  const buckets = unique([
    published?.bucket,
    ...(media.extraBuckets ?? []),
    MESSAGE_MEDIA_BUCKET,
    DM_IMAGE_BUCKET_LEGACY,
    UGC_QUARANTINE_BUCKET,
  ]);
  await Promise.all(
    buckets.filter(isPresent).map((bucket) => removeStorageObjectBestEffort(bucket, objectPath)),
  );
}
