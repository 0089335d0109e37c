import { isSameValue, mergeEdits } from '@/core/values/edits';
import { mergeTeamEdits } from '@/domain/sports/preferences/mergeTeamEdits';

import type { Profile } from './profile';

/**
 * The member saw `shown` and changed it to `edited`. Applies only these changes to `stored`, which may be newer than
 * `shown`.
 */
export function mergeProfileEdits(stored: Profile, shown: Profile, edited: Profile): Profile {
  return mergeEdits(stored, shown, edited, {
    fanPassport: mergeEdits,
    scenePassport: mergeEdits,
    worldCupTeams: (held, before, after) => {
      const { revision } = held;
      const teams = { ...mergeTeamEdits(held, before, after), revision };
      // Use a higher revision than the stored copy, so that no device treats this one as outdated.
      return isSameValue(teams, held)
        ? held
        : { ...teams, revision: Math.max((revision ?? 0) + 1, after.revision ?? 0) };
    },
    privacy: mergeEdits,
  });
}
