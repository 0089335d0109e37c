import { isSameValue, layEdits } from '@/core/values/edits';
import { layTeamEdits } from '@/domain/sports/preferences/layTeamEdits';

import type { Profile } from './profile';

/** Merges the member's edits of the profile that they saw into the profile as it is stored now. */
export function layProfileEdits(stored: Profile, shown: Profile, edited: Profile): Profile {
  return layEdits(stored, shown, edited, {
    fanPassport: layEdits,
    scenePassport: layEdits,
    worldCupTeams: (held, before, after) => {
      const { revision } = held;
      const teams = { ...layTeamEdits(held, before, after), revision };
      // Use a higher revision than both copies, so that no device treats this one as outdated.
      return isSameValue(teams, held)
        ? held
        : { ...teams, revision: Math.max((revision ?? 0) + 1, after.revision ?? 0) };
    },
    privacy: layEdits,
  });
}
