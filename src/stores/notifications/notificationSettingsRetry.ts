import { keepTrying } from '@/core/realtime/reconnection';

import { useNotificationSettingsStore } from './useNotificationSettingsStore';

/** Keeps trying to send settings that were changed offline. */
export const startNotificationSettingsRetry = () =>
  keepTrying(() => useNotificationSettingsStore.getState().sendWaiting());
