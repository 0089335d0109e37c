import { useEffect, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildTravelModeUiContext, type TravelModeUiContext } from '@/domain/travel/travelLabels';
import { autoDisableExpiredTravelMode } from '@/domain/travel/travelLifecycle';
import type { RecentTravelDestination } from '@/domain/travel/travelModeState';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useTravelCalendarDay } from './useTravelCalendarDay';

const NO_RECENTS: RecentTravelDestination[] = [];

/** The trip counts as over after its last day has ended at the destination. */
export function useTravelMode() {
  const stored = useProfileStore((state) => state.profile?.travelMode);
  const recentTravelDestinations = useProfileStore(
    (state) => state.profile?.recentTravelDestinations ?? NO_RECENTS,
  );
  const day = useTravelCalendarDay(stored);
  const travelMode = useMemo(() => stored && autoDisableExpiredTravelMode(stored, day), [stored, day]);
  const { setTravelMode, toggleTravelMode } = useProfileStore.getState();
  return { travelMode, recentTravelDestinations, setTravelMode, toggleTravelMode };
}

export function useTravelModeUiContext(): TravelModeUiContext | null {
  useAppTranslation();
  const { travelMode } = useTravelMode();
  const hasProfile = travelMode !== undefined;

  useEffect(() => {
    if (!hasProfile) void useProfileStore.getState().loadProfile();
  }, [hasProfile]);

  return travelMode ? buildTravelModeUiContext(travelMode) : null;
}
