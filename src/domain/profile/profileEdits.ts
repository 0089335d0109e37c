import { isSameValue, layEdits } from '@/core/values/edits';
import { layTeamEdits } from '@/domain/sports/preferences/layTeamEdits';

import type { Profile } from './profile';

/** What a member changed of the profile that they were shown, laid over the one that is stored by now. */
export function layProfileEdits(stored: Profile, shown: Profile, edited: Profile): Profile {
  return layEdits(stored, shown, edited, {
    fanPassport: layEdits,
    scenePassport: layEdits,
    worldCupTeams: (held, before, after) => {
      const { revision } = held;
      const teams = { ...layTeamEdits(held, before, after), revision };
      // Above both, so that neither device takes it for the older copy.
      return isSameValue(teams, held)
        ? held
        : { ...teams, revision: Math.max((revision ?? 0) + 1, after.revision ?? 0) };
    },
    privacy: layEdits,
  });
}
