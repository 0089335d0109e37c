import { trimToNull } from '@/core/text/trim';

/** Null for anything but an absolute http or https link. */
export function parseExternalHttpUrl(value: unknown): URL | null {
  const text = trimToNull(value);
  if (!text) return null;
  try {
    const url = new URL(text);
    return url.protocol === 'https:' || url.protocol === 'http:' ? url : null;
  } catch {
    return null;
  }
}

/** Every link from outside passes this test before the app opens it. */
export function isSafeExternalHttpUrl(value: unknown): value is string {
  return parseExternalHttpUrl(value) !== null;
}
