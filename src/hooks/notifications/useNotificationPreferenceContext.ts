import { useMemo } from 'react';

import type { NotificationRankingContext } from '@/domain/notifications/inboxPreferences';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

/** The member's settings, teams and trip, for ranking and filtering the inbox. */
export function useNotificationPreferenceContext(): NotificationRankingContext {
  const settings = useNotificationSettingsStore((state) => state.settings);
  const { travelMode } = useTravelMode();
  const { matchdayActive, rankingInput } = useMatchday();
  const { backendCityKey, cityName } = useDiscoveryCityAnchor();

  return useMemo(
    () => ({
      worldCupMatchAlertsEnabled: settings.worldCupMatchAlerts,
      worldCupModeEnabled: matchdayActive,
      fanPassportRanking: rankingInput,
      travelModeEnabled: Boolean(travelMode?.isActive && travelMode.city),
      travelCity: travelMode?.city,
      travelCityKey: travelMode?.cityKey,
      travelCityAlertsEnabled: settings.travelCityAlerts,
      travelCityOnlyMode: settings.travelCityOnlyMode,
      cityKey: backendCityKey,
      cityName,
    }),
    [backendCityKey, cityName, matchdayActive, rankingInput, settings, travelMode],
  );
}
