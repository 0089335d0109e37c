import { subscribeToReconnection } from '@/core/realtime/reconnection';
import { subscribeToAccountChange } from '@/core/session/sessionStore';

import { useNotificationSettingsStore } from './useNotificationSettingsStore';

/** Sends settings that were changed offline: once their member is known, on reconnecting and on each return to the app. */
export function startNotificationSettingsRetry(): () => void {
  const retry = () => void useNotificationSettingsStore.getState().sendWaiting();
  retry();

  const stops = [subscribeToReconnection(retry), subscribeToAccountChange(retry)];
  return () => stops.forEach((stop) => stop());
}
