import { createEmitter } from '../async/emitter';

/**
 * Switches that can change without a new build. This module only stores them, so that pure functions can import it.
 * `loadRemoteFeatureFlags` loads them.
 */
export type RemoteFeatureFlags = ReadonlyMap<string, boolean>;

let flags: RemoteFeatureFlags = new Map();
const changes = createEmitter();

export function isRemoteFlagEnabled(key: string, fallback: boolean): boolean {
  return flags.get(key) ?? fallback;
}

export function getRemoteFeatureFlags(): RemoteFeatureFlags {
  return flags;
}

export function replaceRemoteFeatureFlags(next: RemoteFeatureFlags): void {
  const isUnchanged = next.size === flags.size && [...next].every(([key, value]) => flags.get(key) === value);
  if (isUnchanged) return;
  flags = next;
  changes.emit();
}

export const subscribeToRemoteFeatureFlags = changes.subscribe;
