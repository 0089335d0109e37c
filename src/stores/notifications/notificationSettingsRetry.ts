import { retryOnReconnect } from '@/core/realtime/reconnection';

import { useNotificationSettingsStore } from './useNotificationSettingsStore';

/** Keeps trying to send settings that were changed offline. */
export const startNotificationSettingsRetry = () =>
  retryOnReconnect(() => useNotificationSettingsStore.getState().sendWaiting());
