import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe } from '@/core/backend/client';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToNull } from '@/core/text/trim';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { unique } from '@/core/values/lists';
import {
  DM_IMAGE_BUCKET_LEGACY,
  MESSAGE_MEDIA_BUCKET,
  parseSupabaseStorageRef,
  type StorageRef,
} from '@/domain/media/mediaBuckets';
import { isLocalMediaUri } from '@/domain/media/mediaUri';

const SIGNED_FOR_MS = 60 * MINUTE_MS;
/** Less than the signature's life, so that an address never expires just as it is handed out. */
const REUSED_FOR_MS = 50 * MINUTE_MS;

const signedUrls = new Map<string, { url: string; expiresAt: number }>();
const signing = createInFlight<string | null>();
subscribeToAccountChange(() => signedUrls.clear());

function findStorageRef(mediaUrl: MaybeText, storagePath: MaybeText): StorageRef | null {
  if (isLocalMediaUri(mediaUrl)) return null;
  const objectPath = storagePath?.trim();
  return (
    parseSupabaseStorageRef(mediaUrl) ?? (objectPath ? { bucket: MESSAGE_MEDIA_BUCKET, objectPath } : null)
  );
}

async function sign({ bucket, objectPath }: StorageRef): Promise<string | null> {
  const account = captureAccount();
  const key = `${account.userId ?? 'anon'}:${bucket}:${objectPath}`;
  const kept = signedUrls.get(key);
  if (kept && kept.expiresAt > Date.now()) return kept.url;

  return signing.run(key, async () => {
    const answer = await getSupabaseSafe()
      ?.storage.from(bucket)
      .createSignedUrl(objectPath, SIGNED_FOR_MS / SECOND_MS);
    const url = answer?.data?.signedUrl;
    if (!url || !account.isCurrent()) return null;
    signedUrls.set(key, { url, expiresAt: Date.now() + REUSED_FOR_MS });
    return url;
  });
}

export function dmMediaUrlNeedsSigning(mediaUrl: MaybeText, storagePath?: MaybeText): boolean {
  return findStorageRef(mediaUrl, storagePath) !== null;
}

/** An address that can be shown, or null when the viewer may not read the object. */
export async function resolveDmMediaPlayableUrl(
  mediaUrl: MaybeText,
  { storagePath }: { storagePath?: MaybeText } = {},
): Promise<string | null> {
  const ref = findStorageRef(mediaUrl, storagePath);
  if (!ref) return trimToNull(mediaUrl);

  for (const bucket of unique([ref.bucket, MESSAGE_MEDIA_BUCKET, DM_IMAGE_BUCKET_LEGACY])) {
    const url = await sign({ ...ref, bucket });
    if (url) return url;
  }
  return null;
}
