import { isRecord, readString } from '@/core/values/read';

interface RemoteImageSource {
  uri?: string;
  headers?: Record<string, string>;
}

/** An address, a picture packaged with the app, or a list of sizes to choose from. */
export type ImageSource = string | number | RemoteImageSource | RemoteImageSource[];

export function readImageAddress(source: unknown): string | null {
  return readString(isRecord(source) ? source.uri : source);
}

export function isRemoteFallbackMediaSource(source: unknown): boolean {
  return readImageAddress(source)?.includes('/event-images/fallback-catalog/bundled/') ?? false;
}
