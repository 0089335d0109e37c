import { trimToEmpty } from '@/core/text/trim';
import { hasWebScheme } from '@/core/text/url';

import type { ImageSource } from '../imageSource';

export interface RemoteFallbackMediaRecord {
  key: string | null;
  publicUrl: string | null;
}

let overrides = new Map<string, { uri: string }>();

/** Operators use overrides to change a catalog picture without a new build. */
export function setRemoteFallbackMediaRecords(records: readonly RemoteFallbackMediaRecord[]): void {
  overrides = new Map(
    records
      .map(({ key, publicUrl }) => [trimToEmpty(key), { uri: trimToEmpty(publicUrl) }] as const)
      .filter(([key, { uri }]) => key && hasWebScheme(uri)),
  );
}

export function resolveRemoteFallbackMediaSource(key: string | null | undefined): { uri: string } | null {
  return overrides.get(trimToEmpty(key)) ?? null;
}

export function currentSourceOf({ id, src }: { id: string; src: ImageSource }): ImageSource {
  return resolveRemoteFallbackMediaSource(id) ?? src;
}
