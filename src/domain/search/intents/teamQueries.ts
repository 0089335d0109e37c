import { isKeyOf } from '@/core/values/read';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { SPORTS } from '../questions/questionWords';
import type { SceneSearchParsedQuery } from '../scene/parsedQuery';
import { normalizeSearchText } from '../searchText';

/** By the name that is stored, and by the one that is shown. */
function isNationalTeam(query: string): boolean {
  return worldCupTeamMetadata2026.some(({ label }) =>
    [label, localizeTeamName(label)].some((name) => normalizeSearchText(name) === query),
  );
}

/** Whether the query is about a team, unlike "rooftop under the stars". */
export function asksForTeam(parsed: SceneSearchParsedQuery): boolean {
  const { residualIsTeam, policyBlocked, genres, subjects, placeKinds } = parsed;
  return (
    (residualIsTeam === true || isNationalTeam(parsed.normalizedQuery)) &&
    !policyBlocked &&
    genres.length === 0 &&
    placeKinds.every((kind) => kind === 'sports_bar') &&
    subjects.every((subject) => isKeyOf(SPORTS, subject))
  );
}
