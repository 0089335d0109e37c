import { trimToNull } from '@/core/text/trim';
import { parseUrl } from '@/core/text/url';

/** Parses an absolute http or https link. Returns null for anything else. */
export function parseExternalHttpUrl(value: unknown): URL | null {
  const text = trimToNull(value);
  if (!text) return null;
  const url = parseUrl(text);
  return url?.protocol === 'https:' || url?.protocol === 'http:' ? url : null;
}

/** Whether a link is safe to open. The app checks every external link with this. */
export function isSafeExternalHttpUrl(value: unknown): value is string {
  return parseExternalHttpUrl(value) !== null;
}
