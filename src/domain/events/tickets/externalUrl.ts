/*
 * Accepts a value only if it parses as an address with http or https; others, such as mailto:
 * addresses, give null.
 */
import { trimToNull } from '@/core/text/trim';
import { parseUrl } from '@/core/text/url';

export function parseExternalHttpUrl(value: unknown): URL | null {
  const text = trimToNull(value);
  if (!text) return null;
  const url = parseUrl(text);
  return url?.protocol === 'https:' || url?.protocol === 'http:' ? url : null;
}

export function isSafeExternalHttpUrl(value: unknown): value is string {
  return parseExternalHttpUrl(value) !== null;
}
