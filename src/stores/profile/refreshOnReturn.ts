import { subscribeToDataChecks } from '@/core/realtime/foreground';

import { useProfileStore } from './useProfileStore';

export const refreshProfileOnReturn = () =>
  subscribeToDataChecks(() => void useProfileStore.getState().refreshProfile());
