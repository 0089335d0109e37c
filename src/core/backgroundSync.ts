import { loadRemoteFeatureFlags } from './flags/loadRemoteFlags';
import { subscribeToForegroundReturn } from './realtime/foreground';
import { subscribeToAccountChange } from './session/sessionStore';
import { flushQueueOnce } from './telemetry/errorLog/sendClientErrorLog';

function catchUp(): void {
  void loadRemoteFeatureFlags();
  void flushQueueOnce();
}

export function startBackgroundSync(): () => void {
  catchUp();
  const stops = [subscribeToForegroundReturn(catchUp), subscribeToAccountChange(catchUp)];
  return () => stops.forEach((stop) => stop());
}
