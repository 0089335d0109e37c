import { useMemo, useRef } from 'react';

import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { isPresent } from '@/core/values/lists';
import { isOneOf } from '@/core/values/read';
import { listSavedSportFavoriteTeams } from '@/domain/sports/catalogs/sportFavorites';
import { SPORTS_GAME_STALE_AFTER_MS } from '@/domain/sports/games/sportsGame';
import { canonicalMatchdayTeamId } from '@/domain/sports/schedule/nextUp';
import { todayLocalBounds, type TodaySportsEvent } from '@/domain/sports/schedule/todaySports';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchTodaySportsEvents } from '@/services/sports/todaySports';
import { useProfileStore } from '@/stores/profile/useProfileStore';

const STILL_AHEAD = ['scheduled', 'upcoming', 'pre_game'];
const NO_GAMES: TodaySportsEvent[] = [];

/** The reason why the list may be wrong: it is from an earlier read, or from the built-in schedule. */
export type TodayGamesNotice = 'todayGamesStale' | 'plannedGames' | null;

function keepStillAhead(games: readonly TodaySportsEvent[], now = currentTime()): TodaySportsEvent[] {
  const endOfDay = Date.parse(todayLocalBounds(now).endsAt);
  return games.filter(({ status, startsAt }) => {
    const start = parseInstant(startsAt) ?? NaN;
    return isOneOf(status.toLowerCase(), STILL_AHEAD) && start > now && start < endOfDay;
  });
}

export function useTodayGames(cityKey: string | null, isInView: boolean) {
  const worldCupTeams = useProfileStore((state) => state.profile?.worldCupTeams);
  const favoriteIds = useMemo(
    () => listSavedSportFavoriteTeams(worldCupTeams).map(canonicalMatchdayTeamId).filter(isPresent),
    [worldCupTeams],
  );
  const scope = `today-games:${cityKey}:${favoriteIds.join('|')}`;
  const answered = useRef<{ scope: string; atMs: number; games: TodaySportsEvent[] }>(undefined);
  const { value, hasFailed, hasLoaded, reload } = useScopedValue(
    scope,
    async () => {
      const { games, source } = await fetchTodaySportsEvents(favoriteIds, currentTime(), cityKey);
      const last = answered.current?.scope === scope ? answered.current : null;
      // The games reload each minute. If a single response is lost or incomplete, keep the previous games.
      const isLastFresh = last !== null && currentTime() - last.atMs <= SPORTS_GAME_STALE_AFTER_MS;
      if (source === 'backend' || (source === 'partial' && !isLastFresh)) {
        answered.current = { scope, atMs: currentTime(), games };
        return { games, isBundled: false };
      }
      if (isLastFresh) return { games: last.games, isBundled: false };
      // The built-in schedule has no scores, so it must not replace the backend's data.
      if (last || games.length === 0) throw new Error('today_games_unavailable');
      return { games, isBundled: true };
    },
    // Games start and end while the list is open, and at midnight the next day's games are needed.
    { isInView, reloadOn: [subscribeToMinuteTicks] },
  );
  const isBundled = value?.isBundled === true;
  useRetryWhileFailed(isBundled && !hasFailed, reload);
  const known = value?.games ?? NO_GAMES;
  const games = useMemo(() => (hasFailed ? keepStillAhead(known) : known), [hasFailed, known]);
  const notice: TodayGamesNotice = isBundled ? 'plannedGames' : hasFailed ? 'todayGamesStale' : null;
  return {
    games,
    notice,
    hasSettled: hasLoaded || hasFailed,
    refresh: reload,
  };
}
