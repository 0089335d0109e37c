import { trimToNull } from '@/core/text/trim';
import {
  HIGHLIGHT_MEDIA_BUCKET,
  parseSupabaseStorageRef,
  PULSE_CLIP_BUCKET,
  SCENE_MEDIA_BUCKET,
  UGC_QUARANTINE_BUCKET,
} from '@/domain/media/mediaBuckets';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';

const PULSE_BUCKETS = [UGC_QUARANTINE_BUCKET, PULSE_CLIP_BUCKET, SCENE_MEDIA_BUCKET, HIGHLIGHT_MEDIA_BUCKET];

export type AuthorMedia = { authorId: string; urls: readonly (string | null)[]; objectPath?: unknown };

/** Authors can write any address into their row, so this deletes only Pulse media in their own folder. */
export async function removeAuthorMediaBestEffort({
  authorId,
  urls,
  objectPath,
}: AuthorMedia): Promise<void> {
  const path = trimToNull(objectPath);
  const objects = [
    ...urls.flatMap((url) => parseSupabaseStorageRef(url) ?? []),
    ...(path ? PULSE_BUCKETS.map((bucket) => ({ bucket, objectPath: path })) : []),
  ];
  await Promise.all(
    objects
      .filter(
        (object) => PULSE_BUCKETS.includes(object.bucket) && object.objectPath.startsWith(`${authorId}/`),
      )
      .map((object) => removeStorageObjectBestEffort(object.bucket, object.objectPath)),
  );
}
