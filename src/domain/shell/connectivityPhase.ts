import type { NetworkSnapshot } from '@/platform/network/reachability';

export type ConnectivityPhase = 'online' | 'offline' | 'reconnecting' | 'restored';

/** Offline only if the platform clearly says so. At startup, it often doesn't know yet. */
export function isSnapshotOffline(snapshot: NetworkSnapshot | null | undefined): boolean {
  return snapshot?.isConnected === false || snapshot?.isInternetReachable === false;
}

export function nextConnectivityPhase(
  phase: ConnectivityPhase,
  snapshot: NetworkSnapshot | null | undefined,
): ConnectivityPhase {
  if (isSnapshotOffline(snapshot)) return 'offline';
  return phase === 'offline' || phase === 'reconnecting' ? 'restored' : phase;
}
