import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe } from '@/core/backend/client';
import { requireResponse } from '@/core/backend/transientRetry';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { keepNewest } from '@/core/values/memory';
import type { StorageRef } from '@/domain/media/mediaBuckets';

const SIGNED_FOR_MS = 60 * MINUTE_MS;
/** Reuse an address for only a part of its lifetime, so that it doesn't expire right after it is returned. */
const REUSED_FOR = 5 / 6;
const MAX_KEPT = 500;

const signedUrls = new Map<string, { url: string; expiresAt: number }>();
const signing = createInFlight<string | null>();
subscribeToAccountChange(() => signedUrls.clear());

/** Null if the viewer may not read the file. Throws if the backend doesn't respond. */
export async function signStorageUrl(
  { bucket, objectPath }: StorageRef,
  validForMs = SIGNED_FOR_MS,
): Promise<string | null> {
  const account = captureAccount();
  const key = `${account.userId ?? 'anon'}:${bucket}:${objectPath}`;
  const kept = signedUrls.get(key);
  if (kept && kept.expiresAt > Date.now()) return kept.url;

  return signing.run(key, async () => {
    const files = getSupabaseSafe()?.storage.from(bucket);
    const answer = files && requireResponse(await files.createSignedUrl(objectPath, validForMs / SECOND_MS));
    const url = answer?.data?.signedUrl;
    if (!url || !account.isCurrent()) return null;
    keepNewest(signedUrls, MAX_KEPT, key, { url, expiresAt: Date.now() + validForMs * REUSED_FOR });
    return url;
  });
}
