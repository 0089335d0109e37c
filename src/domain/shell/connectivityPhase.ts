import type { NetworkSnapshot } from '@/platform/network/reachability';

export type ConnectivityPhase = 'online' | 'offline' | 'reconnecting' | 'restored';

/** Only a definite "no" counts: the platform often starts without knowing. */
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
