import { retryOnReconnect } from '@/core/realtime/reconnection';

import { useNotificationSettingsStore } from './useNotificationSettingsStore';

export const startNotificationSettingsRetry = () =>
  retryOnReconnect(() => useNotificationSettingsStore.getState().sendWaiting());
