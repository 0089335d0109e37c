import { useCallback, useMemo } from 'react';

import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { MaybeText } from '@/core/text/maybeText';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import type { TimeWindow } from '@/domain/events/time/tonight';
import { getProTeamById } from '@/domain/sports/catalogs/proTeams';
import { readTeams, searchTeams, type TeamSearchHit } from '@/domain/sports/catalogs/teamSearch';
import { isStillAhead, matchInvolvesTeamId } from '@/domain/sports/schedule/nextUp';
import type { ScheduleMatch } from '@/domain/sports/schedule/scheduleMatch';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import { fetchUpcomingMatchesForTeams } from '@/services/sports/upcomingMatches';

export const TEAM_SEARCH_DEBOUNCE_MS = 250;
export const TEAM_SEARCH_FIXTURE_TEAMS = 5;

export interface TeamSearchRow {
  team: TeamSearchHit;
  /** Null if there is no match, or if matches aren't loaded for this team. */
  nextMatch: ScheduleMatch | 'pending' | null;
}

function fetchFixtures(teamIds: string[]) {
  return fetchUpcomingMatchesForTeams(
    teamIds.map((id) => ({ code: id, label: getProTeamById(id)?.label ?? '' })),
  );
}

/** Prefers a match against another named team, and a match at the requested time. */
function selectMatch(
  matches: readonly ScheduleMatch[],
  teamId: string,
  named: readonly TeamSearchHit[][],
  { from, to }: TimeWindow,
): ScheduleMatch | null {
  const ahead = matches.filter((match) => matchInvolvesTeamId(match, teamId) && isStillAhead(match));
  const together = ahead.filter((match) =>
    named.every((teams) => teams.some(({ id }) => matchInvolvesTeamId(match, id))),
  );
  const wanted = together.length > 0 ? together : ahead;
  const isThen = ({ kickoffAt }: ScheduleMatch) => {
    const kickoff = parseInstant(kickoffAt);
    return kickoff !== null && kickoff >= from && kickoff < to;
  };
  return wanted.find(isThen) ?? wanted[0] ?? null;
}

export function useTeamSearch(
  query: string,
  {
    enabled,
    limit,
    window,
    cityKey,
  }: { enabled: boolean; limit?: number; window?: TimeWindow | null; cityKey?: MaybeText },
): { rows: TeamSearchRow[]; scheduleFailed: boolean } {
  const { t } = useAppTranslation();
  /** Lists teams of the city first. In New York, "rangers" means the hockey team and not the Texas Rangers. */
  const findTeams = useCallback(
    (text: string) =>
      sortByDescending(
        searchTeams(text, limit, (label) => translateKnownCopy(label, t)),
        ({ id }) => Number(cityKey != null && getProTeamById(id)?.cityKey === cityKey),
      ),
    [t, limit, cityKey],
  );
  const typed = enabled ? query.trim().toLowerCase() : '';
  const settled = useDebouncedValue(typed, TEAM_SEARCH_DEBOUNCE_MS);

  const lookupIds = useMemo(
    () =>
      findTeams(enabled ? settled : '')
        .filter((hit) => hit.kind === 'pro')
        .slice(0, TEAM_SEARCH_FIXTURE_TEAMS)
        .map((hit) => hit.id),
    [enabled, settled, findTeams],
  );
  const {
    data: matches,
    error,
    isLoading,
  } = useScopedRead(lookupIds.join(',') || null, () => fetchFixtures(lookupIds));

  const { from = -Infinity, to = Infinity } = window ?? {};
  const rows = useMemo(() => {
    const named = readTeams(typed);
    return findTeams(typed).map((team): TeamSearchRow => {
      if (!lookupIds.includes(team.id)) return { team, nextMatch: null };
      if (isLoading) return { team, nextMatch: 'pending' };
      return { team, nextMatch: selectMatch(matches ?? [], team.id, named, { from, to }) };
    });
  }, [typed, findTeams, lookupIds, matches, isLoading, from, to]);

  return { rows, scheduleFailed: error !== undefined };
}
