import { subscribeToNetwork } from '@/platform/network/reachability';

import { subscribeToForegroundReturn } from './foreground';

/** Tells when what could not be sent is worth another try: on reconnecting, and on each return to the app. */
export function subscribeToReconnection(listener: () => void): () => void {
  const stops = [
    subscribeToForegroundReturn(listener),
    subscribeToNetwork(({ isConnected }) => isConnected && listener()),
  ];
  return () => stops.forEach((stop) => stop());
}
