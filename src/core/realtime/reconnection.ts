import { subscribeToRenewals } from '../backend/authRequests';
import { subscribeToAccountChange } from '../session/sessionStore';
import { subscribeToMinuteTicks } from '../time/minuteTicker';
import { subscribeToRegainedNetwork } from './regainedNetwork';

const subscribeToLateRenewal = (listener: () => void) =>
  subscribeToRenewals((outcome) => {
    if (outcome === 'recovered') listener();
  });

/**
 * Tells when to try again what could not be read or sent: on reconnecting, once a session that could not be renewed is
 * renewed, on each return to the app, and each minute, since a backend that is back tells nobody.
 */
export function subscribeToReconnection(listener: () => void): () => void {
  const sources = [subscribeToRegainedNetwork, subscribeToLateRenewal, subscribeToMinuteTicks];
  const stops = sources.map((subscribe) => subscribe(listener));
  return () => stops.forEach((stop) => stop());
}

/**
 * For what waits on the device until it can be sent: tries now, for each member who signs in, and on reconnecting. What
 * fails waits for the next try.
 */
export function keepTrying(send: () => Promise<unknown>): () => void {
  const retry = () => void send().catch(() => undefined);
  retry();
  const stops = [subscribeToReconnection(retry), subscribeToAccountChange(retry)];
  return () => stops.forEach((stop) => stop());
}
