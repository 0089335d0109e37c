import { isKeyOf } from '@/core/values/read';

import { SPORTS } from '../questions/questionWords';
import type { SceneSearchParsedQuery } from '../scene/parsedQuery';

/** Whether the query is about a team, unlike "rooftop under the stars". */
export function asksForTeam(parsed: SceneSearchParsedQuery): boolean {
  const { residualIsTeam, policyBlocked, genres, subjects, placeKinds } = parsed;
  return (
    residualIsTeam === true &&
    !policyBlocked &&
    genres.length === 0 &&
    placeKinds.every((kind) => kind === 'sports_bar') &&
    subjects.every((subject) => isKeyOf(SPORTS, subject))
  );
}
