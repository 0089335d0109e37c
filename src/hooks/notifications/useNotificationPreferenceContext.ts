import { useMemo } from 'react';

import type { NotificationRankingContext } from '@/domain/notifications/inboxPreferences';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';

export function useNotificationPreferenceContext(): NotificationRankingContext {
  const settings = useNotificationSettingsStore((state) => state.settings);
  const { travelMode } = useTravelMode();
  const { matchdayActive, rankingInput } = useMatchday();
  const anchor = useDiscoveryCityAnchor();
  const { backendCityKey, cityName } = anchor;
  const { sceneInterest } = usePersonalizedDiscoveryWeights(anchor);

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
      sceneInterest,
    }),
    [backendCityKey, cityName, matchdayActive, rankingInput, sceneInterest, settings, travelMode],
  );
}
