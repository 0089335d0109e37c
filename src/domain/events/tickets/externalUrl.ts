import { trimToNull } from '@/core/text/trim';
import { parseUrl } from '@/core/text/url';

/** Null for anything but an absolute http or https link. */
export function parseExternalHttpUrl(value: unknown): URL | null {
  const text = trimToNull(value);
  if (!text) return null;
  const url = parseUrl(text);
  return url?.protocol === 'https:' || url?.protocol === 'http:' ? url : null;
}

/** Every link from outside passes this test before the app opens it. */
export function isSafeExternalHttpUrl(value: unknown): value is string {
  return parseExternalHttpUrl(value) !== null;
}
