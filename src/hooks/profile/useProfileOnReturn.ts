import { useFocusEffect } from 'expo-router';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const followReturns = () => subscribeToForegroundReturn(() => void useProfileStore.getState().loadProfile());

/** Another device may meanwhile have ended the trip or moved the home that the tabs are drawn for. */
export const useProfileOnReturn = () => useFocusEffect(followReturns);
