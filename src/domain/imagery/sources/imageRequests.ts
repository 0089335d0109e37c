import { PACKAGED_IMAGES } from '@assets/packagedImages';

import { trimToNull } from '@/core/text/trim';

import { type ImageSource, isRemoteFallbackMediaSource, readImageAddress } from '../imageSource';

// In a browser a packaged picture is a record with an address, so its type does not give it away.
const PACKAGED = new Set<unknown>(Object.values(PACKAGED_IMAGES));

/** What tells one request for a remote picture from another; null for the app's own artwork. */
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

/** Keeps the load state of one picture from ever being applied to another. */
export function eventMediaRequestIdentity(eventId: string | null | undefined, source: ImageSource): string {
  return JSON.stringify([eventId ?? '', remoteEventImageRequestKey(source) ?? JSON.stringify(source)]);
}
