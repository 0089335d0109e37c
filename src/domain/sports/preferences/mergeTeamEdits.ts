/*
 * Merges three versions of a member's teams and sports: the stored one, the one shown before the
 * edit and the edited one. Plain fields and settings go through mergeEdits, while national and
 * club teams each go through mergeSelection, whose results replace what the field merge gave for
 * them.
 */
import { type MergeEdits, mergeEdits, mergeListEdits } from '@/core/values/edits';

import { normalizeProfileWorldCupTeams } from './profileWorldCupTeams';
import { SPORTS_INTEREST_IDS } from './sportInterests';
import type { SportPreferences } from './sportPreferences';
import { listPrimaryFirst, type ProfileWorldCupTeams, type TeamPreference } from './teamPreference';

const BY_SPORT = Object.fromEntries(SPORTS_INTEREST_IDS.map((id) => [id, mergeEdits]));

const mergeSports: MergeEdits<SportPreferences | undefined> = (stored, shown, edited) =>
  mergeEdits(stored, shown, edited, BY_SPORT);

type Selection = { primary?: TeamPreference; others?: TeamPreference[] };

/** A team may be primary on one device and followed on another, so this merges all teams as one list. */
function mergeSelection(stored: Selection, shown: Selection, edited: Selection): Selection {
  const [held, before, after] = [stored, shown, edited].map((from) =>
    listPrimaryFirst(from.primary, from.others),
  );
  const teams = mergeListEdits(held ?? [], before ?? [], after ?? []);
  // Only a changed code counts as a choice. If MX was shown and kept while another device stored
  // BR, BR stays primary.
  const isChosen = edited.primary?.code !== shown.primary?.code;
  const wanted = (isChosen && edited.primary) || stored.primary;
  // If the merge removed the wanted team, the first one left takes its place. If no primary team
  // is wanted, all teams stay among the others.
  const primary = wanted && (teams.find(({ code }) => code === wanted.code) ?? teams[0]);
  return { primary, others: teams.filter((team) => team !== primary) };
}

/** Merges a member's edits of their teams and sports with changes that another device may have stored. */
export function mergeTeamEdits(
  stored: ProfileWorldCupTeams,
  shown: ProfileWorldCupTeams,
  edited: ProfileWorldCupTeams,
): ProfileWorldCupTeams {
  const readNational = ({ primaryTeam: primary, followedTeams: others }: ProfileWorldCupTeams) => ({
    primary,
    others,
  });
  const readClubs = ({ primaryClubTeam: primary, clubTeams: others }: ProfileWorldCupTeams) => ({
    primary,
    others,
  });
  const national = mergeSelection(readNational(stored), readNational(shown), readNational(edited));
  const clubs = mergeSelection(readClubs(stored), readClubs(shown), readClubs(edited));
  // One device may hold a national team under an alias and another under its canonical code.
  // Normalising makes them one team.
  return normalizeProfileWorldCupTeams({
    ...mergeEdits(stored, shown, edited, {
      preferences: mergeEdits,
      teamAlertSettings: mergeEdits,
      sportPreferences: mergeSports,
    }),
    primaryTeam: national.primary,
    followedTeams: national.others ?? [],
    primaryClubTeam: clubs.primary,
    clubTeams: clubs.others,
  });
}
