import { useRouter } from 'expo-router';
import { useMemo } from 'react';

import { LOADING_WATCHDOG_MS } from '@/core/async/loadingWatchdog';
import { withTimeout } from '@/core/async/timeout';
import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { sanitizeDiscoveryGeoLabel } from '@/domain/geography/geographyLabels';
import {
  listSavedSportFavoriteChips,
  listSavedSportFavoriteTeams,
} from '@/domain/sports/catalogs/sportFavorites';
import {
  buildMatchdayEngineState,
  countMatchdayWatchInventory,
  resolveMatchdayHomeModuleVisible,
} from '@/domain/sports/matchdayModule';
import type { ScheduleMatch } from '@/domain/sports/schedule/scheduleMatch';
import { WORLD_CUP_MATCH_ID_PATTERN } from '@/domain/worldCup/tournament/matchIds';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWorldCupMatches } from '@/hooks/worldCup/useWorldCupMatches';
import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';
import { fetchUpcomingMatchesForTeams } from '@/services/sports/upcomingMatches';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useMatchday } from './useMatchday';

interface ModuleOptions {
  cityName?: string;
  cityKey?: string | null;
  events?: readonly DiscoveryEvent[];
}

const NO_EVENTS: DiscoveryEvent[] = [];
const RELOAD_ON = [subscribeToForegroundReturn];

const isStillAhead = ({ status, kickoffAt }: ScheduleMatch) =>
  status === 'scheduled' && (parseInstant(kickoffAt) ?? 0) > currentTime();

function useTeamMatches() {
  const worldCupTeams = useProfileStore((state) => state.profile?.worldCupTeams);
  const teams = useMemo(() => listSavedSportFavoriteTeams(worldCupTeams), [worldCupTeams]);
  const teamChips = useMemo(() => listSavedSportFavoriteChips(worldCupTeams), [worldCupTeams]);
  const key = teams.map(({ code, label }) => `${code.toLowerCase()}=${label}`).sort();

  const read = useScopedValue(
    teams.length > 0 ? `team-matches:${key.join('|')}` : null,
    async () => {
      const result = await withTimeout(fetchUpcomingMatchesForTeams(teams), LOADING_WATCHDOG_MS);
      const isUsable = result.ok && (result.sourceStatus === 'backend' || result.data.length > 0);
      if (!isUsable) throw new Error('matchday_next_up_unavailable');
      return { matches: result.data, isFallback: result.sourceStatus !== 'backend' };
    },
    { reloadOn: RELOAD_ON },
  );
  // After a failed read and during its retry, show only matches that haven't started. The others may have changed.
  const isCurrent = !read.isLoading && !read.hasFailed;
  const matches = read.value?.matches ?? [];
  return {
    teams,
    teamChips,
    matches: isCurrent ? matches : matches.filter(isStillAhead),
    isFallback: !isCurrent || read.value?.isFallback === true,
    isLoading: read.isLoading,
    hasFailed: read.hasFailed,
    retry: read.reload,
  };
}

export function useMatchdayHomeModule({ cityName, cityKey, events = NO_EVENTS }: ModuleOptions = {}) {
  const router = useRouter();
  const anchor = useDiscoveryCityAnchor();
  const { matchdayEnabled, campaignEntryPointsEnabled } = useMatchday();
  const schedule = useTeamMatches();
  const campaignMatches = useWorldCupMatches({
    isWanted: campaignEntryPointsEnabled && schedule.teams.length > 0,
  });
  const engine = buildMatchdayEngineState({
    teams: schedule.teams,
    scheduleMatches: schedule.matches,
    campaignMatches,
  });
  const { nextUp, hasSelectedTeams } = engine;
  const metroLabel =
    sanitizeDiscoveryGeoLabel(cityName) || sanitizeDiscoveryGeoLabel(anchor.cityLabel) || anchor.cityLabel;

  function resolveEmptyKind() {
    if (!hasSelectedTeams) return 'no_teams';
    if (nextUp) return undefined;
    if (schedule.isLoading) return 'loading';
    if (schedule.isFallback) return 'unavailable';
    return engine.hasScheduleInventory ? 'no_fixture' : 'inventory_empty';
  }

  function openWhereToWatch() {
    if (campaignEntryPointsEnabled) router.push('/world-cup/watch-parties?tab=tonight');
    else useHomeNavigationStore.getState().requestHomeView('world_cup');
  }

  function hasMatchPage({ id, homeTeamId }: ScheduleMatch) {
    const isLeagueGame = homeTeamId !== undefined;
    const isWorldCupMatch = WORLD_CUP_MATCH_ID_PATTERN.test(id);
    return isLeagueGame || (isWorldCupMatch && campaignEntryPointsEnabled);
  }

  return {
    visible:
      matchdayEnabled &&
      resolveMatchdayHomeModuleVisible({
        hasSelectedTeams,
        showWithTeamsOnly: false,
        hasUpcomingMatch: nextUp !== null,
      }),
    engine,
    teamChips: schedule.teamChips,
    metroLabel,
    nextUpEmptyKind: resolveEmptyKind(),
    nextUpIsFallback: schedule.isFallback,
    watchInventory: countMatchdayWatchInventory({ events, cityKey, cityName: metroLabel }),
    openTeams: () => router.push('/(profile)/sports-matchday'),
    openWhereToWatch,
    openLive: () => router.push('/pulse/live'),
    openNextUp() {
      if (schedule.isLoading) return;
      if (schedule.isFallback) void schedule.retry();
      else if (nextUp && hasMatchPage(nextUp))
        pushHrefOnce(router, { pathname: '/match/[id]', params: { id: nextUp.id } });
      else openWhereToWatch();
    },
  };
}
