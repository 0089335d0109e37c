/*
 * Checks links, texts and picture addresses before they leave the app through the share sheet, the
 * clipboard or another app. Values are trimmed first. The `assert` functions and
 * `buildNativeShareContent` throw on a bad value, while the others answer with a boolean or null,
 * so callers of the first group must catch.
 */
import { trimToEmpty } from '@/core/text/trim';
import { parseUrl } from '@/core/text/url';

export type NativeShareContent = { title: string; message: string };

/**
 * The pattern covers the whole text and allows no white space, so two links or a link with words
 * after it fail.
 */
const SINGLE_HTTPS_URL = /^https:\/\/\S+$/i;
/** Any ASCII control character (codes 0 to 31) except a tab or a line break. */
const CONTROL_CHARACTER = /[^\t\n\r -\uffff]/;
/**
 * Hosts on this device or its local network, which a recipient elsewhere can't reach.
 */
const PRIVATE_HOST = /^https:\/\/(localhost|127\.0\.0\.1|10\.\d+\.\d+\.\d+|192\.168\.\d+\.\d+)/i;
const BARE_DOMAIN = /^[a-z0-9.-]+\.[a-z]{2,}([/:?#].*)?$/i;

/**
 * `bplist` is how a binary property list starts, which can turn up in place of text on Apple
 * platforms.
 */
const isBinaryText = (text: string) => text.startsWith('bplist') || CONTROL_CHARACTER.test(text);

export function isCanonicalShareUrl(value: unknown): boolean {
  const url = trimToEmpty(value);
  return SINGLE_HTTPS_URL.test(url) && !url.includes('bplist');
}

/** Property lists and addresses of local files must never be shared with another app. */
export function isSafeShareText(text: string): boolean {
  return !/bplist00|file:\/\//i.test(text) && !CONTROL_CHARACTER.test(text);
}

export function buildNativeShareContent(share: NativeShareContent & { url: string }): NativeShareContent {
  const url = share.url.trim();
  const message = share.message.trim();
  if (!isCanonicalShareUrl(url)) throw new Error('native_share_invalid_url');
  if (!isSafeShareText(message)) throw new Error('native_share_invalid_text');
  // The link is added only if the message doesn't hold it yet. `Come along` gets the link on a
  // second line, and an empty message becomes the link alone, because the trim removes the leading
  // line break.
  return {
    title: share.title.trim(),
    message: message.includes(url) ? message : `${message}\n${url}`.trim(),
  };
}

export function assertPlainHttpsUrl(value: unknown): string {
  const text = trimToEmpty(value);
  if (!text) throw new Error('copyPlainHttpsUrl: empty URL');
  // This runs before the pattern check so that binary data gets its own error message.
  if (isBinaryText(text)) throw new Error('copyPlainHttpsUrl: binary / non-text clipboard value');
  if (!SINGLE_HTTPS_URL.test(text)) throw new Error('copyPlainHttpsUrl: expected a single https:// URL');

  const url = parseUrl(text);
  if (!url) throw new Error('copyPlainHttpsUrl: invalid URL');
  // A user name or password inside the link would be copied along with it, so such a link is
  // refused.
  if (url.username || url.password) throw new Error('copyPlainHttpsUrl: URL must not include credentials');
  return text;
}

export function assertPlainText(value: unknown): string {
  const text = trimToEmpty(value);
  if (!text) throw new Error('copyPlainText: empty');
  if (isBinaryText(text)) throw new Error('copyPlainText: binary / non-text clipboard value');
  // These prefixes point to files or media on the device, or embed data, so they aren't text a
  // person meant to copy.
  if (/^(file|data|content|ph|assets-library):/i.test(text))
    throw new Error('copyPlainText: refused non-text scheme');
  return text;
}

/** Anyone with a signed URL can open the private file for a limited time. */
export const isSignedUrl = (url: string) => url.includes('/storage/v1/object/sign/');

/**
 * Signed addresses are refused because they expire and open a private file.
 */
export function isPublicHttpsImageUrl(value: unknown): boolean {
  const url = trimToEmpty(value);
  return /^https:\/\/./i.test(url) && !PRIVATE_HOST.test(url) && !isSignedUrl(url);
}

export function normalizeExternalUrl(value: unknown): { url: string; scheme: string } | null {
  const text = trimToEmpty(value);
  let url = '';
  // A listed scheme is kept as written. A text starting with `//` or a bare domain gets HTTPS.
  if (/^(https?|instagram|tel|mailto|maps|geo):/i.test(text)) url = text;
  else if (text.startsWith('//')) url = `https:${text}`;
  else if (BARE_DOMAIN.test(text)) url = `https://${text}`;

  // The returned scheme keeps its colon, as in `https:`, so comparisons must include it.
  const scheme = parseUrl(url)?.protocol;
  return scheme ? { url, scheme } : null;
}
