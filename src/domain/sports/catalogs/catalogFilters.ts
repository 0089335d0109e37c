/*
 * Filters the team pickers' catalogs by folded text, so that "turkiye" finds "Türkiye". Both
 * filters remove excluded teams before they cut to the limit, so a full page is returned whenever
 * enough teams remain. They differ on a blank query: national teams then show a featured
 * selection, clubs show everything in the league.
 */
import { foldText } from '@/core/text/fold';
import { isNationalTeamSelected, nationalTeamCodesMatch } from '@/domain/worldCup/tournament/teamCodes';

import { CLUB_TEAM_CATALOG, type ClubTeam } from './clubTeams';

const DEFAULT_LIMIT = 20;

/**
 * The order here is the order in which the teams are offered.
 */
export const FEATURED_NATIONAL_TEAM_CODES = 'ES BR AR MX US FR PT GB-ENG DE NL CO UY JP KR MA GH SN CA'.split(
  ' ',
);

function anyContains(texts: (string | undefined)[], foldedQuery: string): boolean {
  return texts.some((text) => foldText(text).includes(foldedQuery));
}

/**
 * `translateName` only adds a text to search in. The returned teams keep their own labels.
 */
interface NationalTeamFilter {
  limit?: number;
  translateName?: (label: string) => string;
}

export function filterNationalTeamsCatalog<
  Team extends { code: string; label: string; confederation?: string },
>(
  teams: readonly Team[],
  query: string,
  selectedCodes: readonly string[] | ReadonlySet<string>,
  { limit = DEFAULT_LIMIT, translateName }: NationalTeamFilter = {},
): Team[] {
  const wanted = foldText(query);
  const candidates = teams.filter((team) => !isNationalTeamSelected(team.code, selectedCodes));
  if (wanted) {
    return candidates
      .filter((team) =>
        anyContains([team.label, translateName?.(team.label), team.code, team.confederation], wanted),
      )
      .slice(0, limit);
  }

  // Codes are matched with nationalTeamCodesMatch instead of by equality, and a featured team that
  // is already selected or not in `teams` is skipped. Once no featured team is left, the remaining
  // candidates appear in catalog order.
  const featured = FEATURED_NATIONAL_TEAM_CODES.flatMap(
    (code) => candidates.find((team) => nationalTeamCodesMatch(team.code, code)) ?? [],
  );
  return (featured.length > 0 ? featured : candidates).slice(0, limit);
}

interface ClubFilter {
  query?: string;
  limit?: number;
  excludeCodes?: ReadonlySet<string>;
  /** A league, or "All". */
  leagueTab?: string;
}

export function filterClubTeamCatalog({
  query,
  limit = DEFAULT_LIMIT,
  excludeCodes,
  leagueTab = 'All',
}: ClubFilter): ClubTeam[] {
  // A blank query becomes an empty string, which every text contains, so only the league and the
  // exclusions then filter.
  const wanted = foldText(query);
  return CLUB_TEAM_CATALOG.filter(
    (club) =>
      !excludeCodes?.has(club.code) &&
      (leagueTab === 'All' || club.league === leagueTab) &&
      anyContains([club.label, club.league, club.country], wanted),
  ).slice(0, limit);
}
