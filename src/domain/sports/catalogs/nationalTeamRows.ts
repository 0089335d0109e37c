/*
 * Converts backend team rows into the app's national teams and fills gaps from the built-in list.
 * If too few distinct teams result, the built-in list replaces them entirely.
 */
import type { Tables } from '@/core/backend/database.generated';
import { firstNonBlank } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';
import {
  getWorldCupTeamByCode,
  nationalTeamLogoKey,
  worldCupTeamMetadata2026,
  type WorldCupTeam,
} from '@/domain/worldCup/tournament/teams';

type NationalTeamRow = Pick<
  Tables<'teams'>,
  'code' | 'fifa_code' | 'name' | 'display_name' | 'flag_emoji' | 'confederation'
>;

/** With fewer teams than this, the backend's table is only partly filled. */
const MIN_COMPLETE_CATALOG = 40;

function mapRowToNationalTeam(row: NationalTeamRow): WorldCupTeam | null {
  // A row without a usable code in either column is skipped.
  const rowCode = canonicalNationalTeamCode(firstNonBlank(row.code, row.fifa_code));
  if (!rowCode) return null;

  const builtIn = getWorldCupTeamByCode(rowCode) ?? getWorldCupTeamByCode(row.fifa_code ?? '');
  // The built-in code wins, so rows that spell the same team's code differently end up equal and
  // are merged by the uniqueBy in buildNationalTeamsCatalog. The group can only come from the
  // built-in team, because the rows have none.
  const code = builtIn?.code ?? rowCode;
  return {
    code,
    label: firstNonBlank(row.display_name, row.name) ?? code,
    flagEmoji: row.flag_emoji ?? builtIn?.flagEmoji ?? '',
    group: builtIn?.group ?? '',
    confederation: row.confederation ?? builtIn?.confederation ?? '',
    logoKey: nationalTeamLogoKey(code),
  };
}

export function buildNationalTeamsCatalog(rows: readonly NationalTeamRow[]): readonly WorldCupTeam[] {
  const teams = uniqueBy(
    rows.flatMap((row) => mapRowToNationalTeam(row) ?? []),
    (team) => team.code,
  );
  // Counted after unusable rows and duplicates are gone. With 39 teams left, the caller gets the
  // built-in list, not a mixture of both.
  return teams.length >= MIN_COMPLETE_CATALOG ? teams : worldCupTeamMetadata2026;
}
