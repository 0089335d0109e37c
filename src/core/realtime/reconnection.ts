import { subscribeToNetwork } from '@/platform/network/reachability';

import { subscribeToAccountChange } from '../session/sessionStore';
import { subscribeToForegroundReturn } from './foreground';

/** Tells on reconnecting, and on each return to the app. */
export function subscribeToReconnection(listener: () => void): () => void {
  const stops = [
    subscribeToForegroundReturn(listener),
    subscribeToNetwork(({ isConnected }) => isConnected && listener()),
  ];
  return () => stops.forEach((stop) => stop());
}

/** For what waits on the device until it can be sent: tries now, for each member who signs in and on reconnecting. */
export function keepTrying(send: () => Promise<unknown>): () => void {
  const retry = () => void send();
  retry();
  const stops = [subscribeToReconnection(retry), subscribeToAccountChange(retry)];
  return () => stops.forEach((stop) => stop());
}
