import { useIsFocused } from 'expo-router';
import { useMemo } from 'react';

import { mapBackendResult } from '@/core/backend/result';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getMajorEventFixtureLeagueKeys } from '@/domain/sports/games/matchRoute';
import type { MajorEvent } from '@/domain/sports/majorEvents/majorEvent';
import type { MajorSportsScheduleRow } from '@/domain/sports/majorEvents/majorSportsSchedule';
import { filterMajorSportsCuratedLists } from '@/domain/sports/majorEvents/surroundings';
import { useCuratedListsByCity } from '@/hooks/curated/useCuratedListsByCity';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import {
  fetchMajorSportsAroundEvents,
  fetchMajorSportsSchedule,
  fetchPublicSportsVenuesForAround,
} from '@/services/sports/majorSports';

const NO_ROWS: MajorSportsScheduleRow[] = [];
const NO_EVENTS: DiscoveryEvent[] = [];

export function useMajorSportsSchedule(config: MajorEvent) {
  const leagueKeys = getMajorEventFixtureLeagueKeys(config);
  const timeZone = config.experience?.timeZone ?? 'UTC';
  const isLeague = leagueKeys.length > 0;
  const { data, isLoading, status, reload } = useScopedRead(
    isLeague ? `major-sports-schedule:${config.id}` : null,
    async () => {
      const result = await fetchMajorSportsSchedule(leagueKeys, timeZone);
      const isAnswered = result.sourceStatus === 'backend';
      return mapBackendResult(result, (rows) => (isAnswered ? rows : config.matches.allMatches()));
    },
    // Reload after visiting a game's page, which shows the newest score.
    { isPublic: true, isInView: useIsFocused() },
  );
  return {
    rows: isLeague ? (data ?? NO_ROWS) : config.matches.allMatches(),
    isLoading,
    hasError: status === 'failed' || status === 'outdated',
    reload,
  };
}

export function useMajorSportsEventAround(config: MajorEvent, cityKey: string) {
  const events = useScopedValue(
    cityKey ? `major-sports-around:${config.id}:${cityKey}` : null,
    () => fetchMajorSportsAroundEvents(config, cityKey),
    { isPublic: true },
  );
  const { data: cityLists, isLoading: isLoadingLists } = useCuratedListsByCity(cityKey);
  const lists = useMemo(() => filterMajorSportsCuratedLists(config, cityLists ?? []), [config, cityLists]);
  return {
    events: useListedEvents(events.value ?? NO_EVENTS),
    lists,
    isLoading: events.isLoading || isLoadingLists,
    loadError: events.hasFailed,
    refresh: events.reload,
  };
}

export function useSportsVenuesForAround(cityKey: string) {
  const { value, isLoading, hasFailed, reload } = useScopedValue(
    cityKey ? `sports-venues:${cityKey}` : null,
    () => fetchPublicSportsVenuesForAround(cityKey),
    { isPublic: true },
  );
  return { venues: value ?? [], isLoading, loadError: hasFailed, refresh: reload };
}
