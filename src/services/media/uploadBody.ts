import { delay } from '@/core/async/timeout';
import { normalizeLocalMediaUri } from '@/domain/media/mediaUri';
import { getLocalFileSize, readLocalFile } from '@/platform/storage/localFiles';

export type UploadBody = {
  bytes: ArrayBuffer;
  /** Only for files in a browser, whose addresses have no file extension. */
  mimeType?: string;
};

const READ_ATTEMPTS = 3;
const RETRY_DELAY_MS = 120;

const hasOwnType = (uri: string) => /^(blob|data):/.test(uri);

async function loadByUrl(uri: string): Promise<UploadBody | null> {
  const response = await fetch(uri);
  const bytes = await response.arrayBuffer();
  if (!response.ok || bytes.byteLength === 0) return null;
  return { bytes, mimeType: (hasOwnType(uri) && response.headers.get('content-type')) || undefined };
}

export async function readLocalMediaType(reference: string): Promise<string | undefined> {
  const uri = normalizeLocalMediaUri(reference);
  if (!hasOwnType(uri)) return undefined;
  const response = await fetch(uri).catch(() => null);
  return response?.headers.get('content-type') ?? undefined;
}

async function readOnce(uri: string, label: string): Promise<UploadBody> {
  const loaded = await loadByUrl(uri).catch(() => null);
  if (loaded) return loaded;

  const bytes = await readLocalFile(uri).catch((cause: unknown) => {
    throw new Error(`${label}_read_failed`, { cause });
  });
  if (bytes.byteLength === 0) throw new Error(`${label}_read_empty`);
  return { bytes };
}

/** Retries, because a file that a camera has just written might not be readable yet. */
async function readWithRetries(
  uri: string,
  label: string,
  attemptsLeft = READ_ATTEMPTS,
): Promise<UploadBody> {
  try {
    return await readOnce(uri, label);
  } catch (error) {
    if (attemptsLeft === 1) throw error;
    await delay(RETRY_DELAY_MS);
    return readWithRetries(uri, label, attemptsLeft - 1);
  }
}

/**
 * The message of an error is the label followed by "read_missing_uri", "read_failed", "read_empty" or
 * "file_too_large".
 */
export async function readLocalMediaUploadBody(
  reference: string,
  maxBytes: number,
  label: string,
): Promise<UploadBody> {
  const uri = normalizeLocalMediaUri(reference);
  if (!uri) throw new Error(`${label}_read_missing_uri`);
  if ((getLocalFileSize(uri) ?? 0) > maxBytes) throw new Error(`${label}_file_too_large`);

  const body = await readWithRetries(uri, label);
  if (body.bytes.byteLength > maxBytes) throw new Error(`${label}_file_too_large`);
  return body;
}

/** A browser's files disappear when the page closes, and a phone may delete picked files. */
export async function isLocalMediaReadable(reference: string): Promise<boolean> {
  const uri = normalizeLocalMediaUri(reference);
  if (uri.startsWith('data:')) return true;
  return hasOwnType(uri) ? (await loadByUrl(uri).catch(() => null)) !== null : getLocalFileSize(uri) !== null;
}
