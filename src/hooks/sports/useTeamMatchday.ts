import { useIsFocused } from 'expo-router';
import { useMemo } from 'react';

import {
  buildLocalProTeamMatchdayProfile,
  listBundledTeamGames,
  resolveMatchdayTeam,
} from '@/domain/entities/teamMatchday';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useClock } from '@/hooks/shell/useClock';
import { fetchSportsGamesOfTeam } from '@/services/sports/sportsGames';

/** `profile` is null while the games load, and for entities that aren't a professional team. */
export function useTeamMatchday(entityId: string) {
  const team = useMemo(() => resolveMatchdayTeam(entityId), [entityId]);
  const nowMs = useClock();
  const {
    data: games,
    status,
    reload,
  } = useScopedRead(
    team && `team-games:${team.id}`,
    async () => fetchSportsGamesOfTeam(team?.id ?? ''),
    // Reload after visiting a game's page, which shows the newest score.
    { isPublic: true, isInView: useIsFocused() },
  );
  const isBundled = status === 'failed';
  const profile = useMemo(() => {
    const known = games ?? (team && isBundled ? listBundledTeamGames(team.id) : null);
    return team && known && buildLocalProTeamMatchdayProfile(team, known, nowMs);
  }, [games, isBundled, nowMs, team]);
  return { isTeam: team !== null, profile, isBundled, isOutdated: status === 'outdated', reload };
}
