import { loadRemoteFeatureFlags } from './flags/loadRemoteFlags';
import { subscribeToForegroundReturn } from './realtime/foreground';
import { subscribeToAccountChange } from './session/sessionStore';
import { flushQueueOnce } from './telemetry/errorLog/sendClientErrorLog';

function catchUp(): void {
  void loadRemoteFeatureFlags();
  void flushQueueOnce();
}

/**
 * Keeps the remote flags current and delivers error reports that had to wait: now, on each return to the
 * foreground and on each change of account. Answers the function that stops it.
 */
export function startBackgroundSync(): () => void {
  catchUp();
  const stops = [subscribeToForegroundReturn(catchUp), subscribeToAccountChange(catchUp)];
  return () => stops.forEach((stop) => stop());
}
