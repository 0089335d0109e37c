import { isKeyOf } from '@/core/values/read';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { SPORTS } from '../questions/subjectWords';
import type { SceneSearchParsedQuery } from '../scene/parsedQuery';
import { normalizeSearchText } from '../searchText';

function isNationalTeam(query: string): boolean {
  return worldCupTeamMetadata2026.some(({ label }) =>
    [label, localizeTeamName(label)].some((name) => normalizeSearchText(name) === query),
  );
}

/**
 * Whether the unknown words of a query may be the name of a team. They can't be if the query asks for something else,
 * as in "rooftop under the stars" or "jazz trio".
 */
export function mayNameTeam(parsed: SceneSearchParsedQuery): boolean {
  const { policyBlocked, genres, subjects, placeKinds } = parsed;
  return (
    !policyBlocked &&
    genres.length === 0 &&
    placeKinds.every((kind) => kind === 'sports_bar') &&
    subjects.every((subject) => isKeyOf(SPORTS, subject))
  );
}

export function asksForTeam(parsed: SceneSearchParsedQuery): boolean {
  return (parsed.residualIsTeam === true || isNationalTeam(parsed.normalizedQuery)) && mayNameTeam(parsed);
}
