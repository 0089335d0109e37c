import { useEffect, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { isPresent } from '@/core/values/lists';
import { resolveKnownCountryCode } from '@/domain/geography/countryCodes';
import { resolveUpcomingHolidayContext } from '@/domain/notifications/holidays';
import type { NotificationRankingContext } from '@/domain/notifications/inboxPreferences';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { readNotificationKey } from '@/domain/notifications/notificationMetadata';
import {
  countWeekendEventsInCity,
  resolveUpcomingTeamMatchLabel,
} from '@/domain/notifications/suggestionFacts';
import { buildNotificationIntelligenceSuggestions } from '@/domain/notifications/suggestions';
import { resolveTeamLabelFromCode } from '@/domain/search/scene/parseSceneQuery';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { useWorldCupMatches } from '@/hooks/worldCup/useWorldCupMatches';
import { fetchHotTeamCodes } from '@/services/search/sceneDemandSignals';
import { useHomeSearchableEvents } from '@/stores/home/useHomeSearchableEventsStore';
import { deliverIntelligencePushes } from '@/stores/notifications/suggestionPushes';
import { useNotificationIntelligenceStore } from '@/stores/notifications/useNotificationIntelligenceStore';
import { useNotificationSettingsStore } from '@/stores/notifications/useNotificationSettingsStore';
import { useNotificationStore } from '@/stores/notifications/useNotificationStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const MAX_TEAMS = 10;

/** Finds the member's team that people in the city search for most right now, if enough people do. */
function useTeamHeat(
  { cityKey, cityName, fanPassportRanking }: NotificationRankingContext,
  isInView: boolean,
) {
  const isWanted = useNotificationSettingsStore((state) => state.settings.promotionalAlerts);
  const { primaryNationalTeamCode, followedNationalTeamCodes = [] } = fanPassportRanking ?? {};
  const teamCodes = [primaryNationalTeamCode, ...followedNationalTeamCodes]
    .filter(isPresent)
    .slice(0, MAX_TEAMS);
  const { value: hotCodes, status } = useScopedValue(
    isWanted && cityKey && teamCodes.length > 0 ? [cityKey, ...teamCodes].join() : null,
    () => fetchHotTeamCodes(cityKey ?? '', teamCodes),
    { isInView },
  );
  const team = resolveTeamLabelFromCode(hotCodes?.[0] ?? '');
  const teamHeat = useMemo(
    () => (team && cityName ? { team: localizeTeamName(team), city: cityName } : undefined),
    [cityName, team],
  );
  return { teamHeat, isKnown: status !== 'loading' };
}

export function useNotificationIntelligenceSuggestions(
  preferences: NotificationRankingContext,
  isInView: boolean,
): NotificationItem[] {
  const { travelModeEnabled, travelCity, travelCityKey } = preferences;
  const { teamHeat, isKnown: isHeatKnown } = useTeamHeat(preferences, isInView);
  const { t: translate } = useAppTranslation();
  const settings = useNotificationSettingsStore((state) => state.settings);
  const areSettingsKnown = useNotificationSettingsStore((state) => state.lastRefreshedAt !== null);
  const stored = useNotificationStore((state) => state.items);
  const dismissedIds = useNotificationStore((state) => state.marks.dismissedKeys);
  const { capState, hydrated, load, recordShown } = useNotificationIntelligenceStore();
  const profile = useProfileStore((state) => state.profile);
  const hasOwnEvents = useProfileStore((state) => state.eventsMediaLoaded);
  const isProfileKnown = useProfileStore(
    ({ isLoading, eventsMediaLoaded, eventsMediaFailed }) =>
      !isLoading && (eventsMediaLoaded || eventsMediaFailed),
  );
  const { hydrated: isCityKnown } = useDiscoveryCityAnchor();
  const { matchdayActive, primaryTeamLabel } = useMatchday();
  const needsMatches = matchdayActive && primaryTeamLabel !== undefined;
  const matches = useWorldCupMatches({ isWanted: needsMatches, isInView });
  const events = useHomeSearchableEvents(travelModeEnabled);
  useEffect(() => void load(), [load]);

  const country = profile?.fanPassport.location.country;
  const hasCreatedContent = !profile || !hasOwnEvents || profile.ownedEvents.length > 0;
  // Wait until the matches are known. Only two suggestions are shown each day, and one about a match should come before
  // the general tips.
  const areMatchesKnown = !needsMatches || matches !== undefined;
  // Also wait for the member's settings. Otherwise, a suggestion shown before they load would never be pushed.
  const canChoose =
    hydrated && areSettingsKnown && isHeatKnown && isProfileKnown && isCityKnown && areMatchesKnown;
  const context = useMemo(
    () => ({
      translate,
      holidayAlertsEnabled: settings.holidayAlerts,
      promotionalAlertsEnabled: settings.promotionalAlerts,
      holiday: resolveUpcomingHolidayContext({ countryCode: resolveKnownCountryCode(country) }),
      travelDestination: travelModeEnabled ? travelCity : undefined,
      travelCityKey,
      destinationWeekendEventCount: countWeekendEventsInCity(events, travelCityKey),
      hasConfiguredTravelMode: travelModeEnabled,
      upcomingMatchLabel: resolveUpcomingTeamMatchLabel(primaryTeamLabel, matches ?? []),
      teamHeat,
      hasCreatedContent,
      capState,
      dismissedIds,
      existingNotificationKeys: new Set(
        stored.flatMap(({ metadata }) => readNotificationKey(metadata) ?? []),
      ),
    }),
    [
      capState,
      country,
      dismissedIds,
      events,
      hasCreatedContent,
      matches,
      primaryTeamLabel,
      settings,
      stored,
      teamHeat,
      translate,
      travelCity,
      travelCityKey,
      travelModeEnabled,
    ],
  );

  const candidates = useMemo(
    () => (canChoose ? buildNotificationIntelligenceSuggestions(context) : []),
    [canChoose, context],
  );
  const shown = useMemo(
    () => buildNotificationIntelligenceSuggestions({ ...context, recordedTodayOnly: true }),
    [context],
  );
  useEffect(() => {
    if (candidates.length > 0) recordShown(candidates);
    if (candidates.length + shown.length > 0) void deliverIntelligencePushes(candidates, shown);
  }, [candidates, shown, recordShown]);
  return shown;
}
