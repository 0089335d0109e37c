import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { hasWebScheme } from '@/core/text/url';

const LOCAL_PREFIXES = [
  'file://',
  'content://',
  'ph://',
  'assets-library://',
  'blob:',
  'data:image/',
  'data:audio/',
];

export function isLocalMediaUri(reference: MaybeText): boolean {
  const uri = trimToEmpty(reference);
  return LOCAL_PREFIXES.some((prefix) => uri.startsWith(prefix));
}

export function isRemoteMediaUri(reference: MaybeText): boolean {
  return hasWebScheme(trimToEmpty(reference));
}

export function normalizeLocalMediaUri(reference: MaybeText): string {
  const uri = trimToEmpty(reference);
  return uri.startsWith('/') ? `file://${uri}` : uri;
}

/** Undefined for a local file, because it exists only on this device. */
export function persistableRemoteMediaUrl(url: MaybeText): string | undefined {
  return isRemoteMediaUri(url) ? trimToEmpty(url) : undefined;
}

export function sanitizeRemoteAvatarUrl(url: MaybeText): string | undefined {
  return persistableRemoteMediaUrl(url);
}

/** Undefined for an empty address, and for the placeholder of a file that has no public address. */
export function displayableMediaUri(value: unknown): string | undefined {
  const uri = trimToUndefined(value);
  return uri && !/^asset:/i.test(uri) ? uri : undefined;
}
