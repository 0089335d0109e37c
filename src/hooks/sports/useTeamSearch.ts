import { useCallback, useMemo } from 'react';

import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { getProTeamById } from '@/domain/sports/catalogs/proTeams';
import { searchTeams, type TeamSearchHit } from '@/domain/sports/catalogs/teamSearch';
import { isStillAhead, matchInvolvesTeamId } from '@/domain/sports/schedule/nextUp';
import type { ScheduleMatch } from '@/domain/sports/schedule/scheduleMatch';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { fetchUpcomingMatchesForTeams } from '@/services/sports/upcomingMatches';

export const TEAM_SEARCH_DEBOUNCE_MS = 250;
export const TEAM_SEARCH_FIXTURE_TEAMS = 5;

export interface TeamSearchRow {
  team: TeamSearchHit;
  /** Null when there is none, or when the team is not one of those that are looked up. */
  nextMatch: ScheduleMatch | 'pending' | null;
}

function fetchFixtures(teamIds: string[]) {
  return fetchUpcomingMatchesForTeams(
    teamIds.map((id) => ({ code: id, label: getProTeamById(id)?.label ?? '' })),
  );
}

/** Finds teams at once, and the next fixtures of the best few a moment after typing stops. */
export function useTeamSearch(
  query: string,
  { enabled, limit }: { enabled: boolean; limit?: number },
): { rows: TeamSearchRow[]; scheduleFailed: boolean } {
  const { t } = useAppTranslation();
  const translateName = useCallback((label: string) => translateKnownCopy(label, t), [t]);
  const typed = enabled ? query.trim().toLowerCase() : '';
  const settled = useDebouncedValue(typed, TEAM_SEARCH_DEBOUNCE_MS);

  const lookupIds = useMemo(
    () =>
      searchTeams(enabled ? settled : '', limit, translateName)
        .filter((hit) => hit.kind === 'pro')
        .slice(0, TEAM_SEARCH_FIXTURE_TEAMS)
        .map((hit) => hit.id),
    [enabled, settled, limit, translateName],
  );
  // Two queries that find the same teams share a lookup.
  const {
    data: matches,
    error,
    isLoading,
  } = useScopedRead(lookupIds.join(',') || null, () => fetchFixtures(lookupIds));

  const rows = useMemo(
    () =>
      searchTeams(typed, limit, translateName).map((team): TeamSearchRow => {
        if (!lookupIds.includes(team.id)) return { team, nextMatch: null };
        if (isLoading) return { team, nextMatch: 'pending' };
        return {
          team,
          nextMatch:
            matches?.find((match) => matchInvolvesTeamId(match, team.id) && isStillAhead(match)) ?? null,
        };
      }),
    [typed, limit, translateName, lookupIds, matches, isLoading],
  );

  return { rows, scheduleFailed: error !== undefined };
}
