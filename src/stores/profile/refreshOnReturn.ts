import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

import { useProfileStore } from './useProfileStore';

/** Another device may have changed the home city or ended the trip, on which most screens depend. */
export const refreshProfileOnReturn = () =>
  subscribeToForegroundReturn(() => void useProfileStore.getState().refreshProfile());
