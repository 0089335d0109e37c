import { loadRemoteFeatureFlags } from './flags/loadRemoteFlags';
import { subscribeToForegroundReturn } from './realtime/foreground';
import { subscribeToAccountChange } from './session/sessionStore';
import { flushQueueOnce } from './telemetry/errorLog/sendClientErrorLog';

function catchUp(): void {
  void loadRemoteFeatureFlags();
  void flushQueueOnce();
}

/**
 * Reloads the remote flags and sends waiting error reports: now, on each return to the foreground and on each change of
 * account. Returns the function that stops this.
 */
export function startBackgroundSync(): () => void {
  catchUp();
  const stops = [subscribeToForegroundReturn(catchUp), subscribeToAccountChange(catchUp)];
  return () => stops.forEach((stop) => stop());
}
