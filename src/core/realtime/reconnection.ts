import { subscribeToRenewals } from '../backend/authRequests';
import { subscribeToAccountChange } from '../session/sessionStore';
import { subscribeToMinuteTicks } from '../time/minuteTicker';
import { subscribeToRegainedNetwork } from './regainedNetwork';

const subscribeToLateRenewal = (listener: () => void) =>
  subscribeToRenewals((outcome) => {
    if (outcome === 'recovered') listener();
  });

/**
 * Calls the listener when failed reads and writes should be tried again:
 * - when the device is online again,
 * - when the session is renewed after failures,
 * - on each return to the app,
 * - every minute, because a backend that works again doesn't announce it.
 */
export function subscribeToRetryTimes(listener: () => void): () => void {
  const sources = [subscribeToRegainedNetwork, subscribeToLateRenewal, subscribeToMinuteTicks];
  const stops = sources.map((subscribe) => subscribe(listener));
  return () => stops.forEach((stop) => stop());
}

export function retryOnReconnect(send: () => Promise<unknown>): () => void {
  const retry = () => void send().catch(() => undefined);
  retry();
  const stops = [subscribeToRetryTimes(retry), subscribeToAccountChange(retry)];
  return () => stops.forEach((stop) => stop());
}
