import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

import { useProfileStore } from './useProfileStore';

/** Most screens depend on the home city and the trip, which another device may have changed. */
export const refreshProfileOnReturn = () =>
  subscribeToForegroundReturn(() => void useProfileStore.getState().refreshProfile());
