import { Refusal } from '../gateway/refusal';
import type { ObjectContent } from './objectStore';

/** `expires` is set for a signed link. */
type Content = ObjectContent & { eTag?: string; expires?: Date };

/** Returns undefined if the whole object must be sent. */
function readRange(header: string | undefined, size: number): { start: number; end: number } | undefined {
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? [];
  if (first) return { start: Number(first), end: Math.min(last ? Number(last) : size, size - 1) };
  return last ? { start: Math.max(size - Number(last), 0), end: size - 1 } : undefined;
}

export function objectResponse(
  { bytes, type, cacheControl, eTag, expires }: Content,
  rangeHeader?: string,
): Response {
  const headers = new Headers({
    'Content-Type': type.includes('text/html') ? 'text/plain' : type,
    'Accept-Ranges': 'bytes',
    // Uploaded SVG files must not run scripts, because the same origin also shows the inbox.
    'Content-Security-Policy': 'sandbox',
    'X-Content-Type-Options': 'nosniff',
    ...(expires ? { Expires: expires.toUTCString() } : { 'Cache-Control': cacheControl }),
    ...(eTag && { ETag: eTag }),
  });
  const range = readRange(rangeHeader, bytes.length);
  if (range && range.start > range.end)
    throw new Refusal(416, 'InvalidRange', 'The requested range is not satisfiable');

  const body = new Uint8Array(range ? bytes.subarray(range.start, range.end + 1) : bytes);
  headers.set('Content-Length', String(body.length));
  if (range) headers.set('Content-Range', `bytes ${range.start}-${range.end}/${bytes.length}`);
  return new Response(body, { status: range ? 206 : 200, headers });
}
