import { subscribeToForegroundReturn } from '@/core/realtime/foreground';

import { useProfileStore } from './useProfileStore';

export const refreshProfileOnReturn = () =>
  subscribeToForegroundReturn(() => void useProfileStore.getState().refreshProfile());
