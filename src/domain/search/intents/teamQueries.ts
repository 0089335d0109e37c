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

/** Whether the words that no rule knows may be a team. There is none in "rooftop under the stars", nor in "jazz trio". */
export function leavesRoomForTeam(parsed: SceneSearchParsedQuery): boolean {
  const { policyBlocked, genres, subjects, placeKinds } = parsed;
  return (
    !policyBlocked &&
    genres.length === 0 &&
    placeKinds.every((kind) => kind === 'sports_bar') &&
    subjects.every((subject) => isKeyOf(SPORTS, subject))
  );
}

export function asksForTeam(parsed: SceneSearchParsedQuery): boolean {
  return (
    (parsed.residualIsTeam === true || isNationalTeam(parsed.normalizedQuery)) && leavesRoomForTeam(parsed)
  );
}
