import type { BackendClient } from '@/core/backend/client';
import { withTransientRetry } from '@/core/backend/transientRetry';

type NewFile = { bucket: string; path: string; bytes: ArrayBuffer; contentType: string };

/**
 * Returns the error, or null if the file is stored. Repeats the upload once after a lost response. The path must be new
 * for each upload, because a file that already exists there counts as stored.
 */
export async function storeNewFile(
  client: BackendClient,
  { bucket, path, bytes, contentType }: NewFile,
  isWanted: () => boolean,
): Promise<Error | null> {
  const { error } = await withTransientRetry(
    () => client.storage.from(bucket).upload(path, bytes, { contentType, upsert: false }),
    isWanted,
  );
  return error && !/already exists|duplicate|resource already/i.test(error.message) ? error : null;
}
