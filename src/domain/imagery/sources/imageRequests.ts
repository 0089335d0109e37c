import { PACKAGED_IMAGES } from '@assets/packagedImages';

import { trimToNull } from '@/core/text/trim';

import { type ImageSource, isRemoteFallbackMediaSource, readImageAddress } from '../imageSource';

// In a browser, a packaged picture is an object with an address, so its type doesn't distinguish it from a remote one.
const PACKAGED = new Set<unknown>(Object.values(PACKAGED_IMAGES));

function remoteEventImageRequestKey(source: ImageSource): string | null {
  if (Array.isArray(source))
    return source.flatMap((size) => remoteEventImageRequestKey(size) ?? []).join('|') || null;

  const uri = trimToNull(readImageAddress(source));
  if (!uri || PACKAGED.has(source) || isRemoteFallbackMediaSource(source)) return null;
  return `${uri}|${JSON.stringify((typeof source === 'object' && source.headers) || null)}`;
}

export function isRemoteEventImageSource(source: ImageSource): boolean {
  return remoteEventImageRequestKey(source) !== null;
}

/** Identifies an event's picture, so that its loading state is never applied to another picture. */
export function eventMediaRequestIdentity(eventId: string | null | undefined, source: ImageSource): string {
  return JSON.stringify([eventId ?? '', remoteEventImageRequestKey(source) ?? JSON.stringify(source)]);
}
