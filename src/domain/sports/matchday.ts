/*
 * Decides whether a profile turns on the matchday sports layer. The profile is reduced to three
 * yes-or-no answers, for teams, sports and favourites, and any one of them is enough.
 */
import { selectedSportsInterestIds, SPORTS_INTEREST_IDS } from './preferences/sportInterests';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS, type ProfileWorldCupTeams } from './preferences/teamPreference';

interface SportsProfile {
  worldCupTeams?: ProfileWorldCupTeams | null;
  interestClusters?: readonly { id: string }[];
}

export function resolveMatchdaySportsLayerActive(selections: {
  hasSelectedTeams: boolean;
  hasSelectedSports: boolean;
  hasSportFavorites: boolean;
}): boolean {
  return selections.hasSelectedTeams || selections.hasSelectedSports || selections.hasSportFavorites;
}

/** Unlike World Cup mode, this stays true after the World Cup campaign. */
export function profileHasMatchdaySportsLayer({
  worldCupTeams,
  interestClusters = [],
}: SportsProfile): boolean {
  // A missing or null team profile falls back to the empty one, so the interests can still turn
  // the layer on.
  const { primaryTeam, followedTeams, primaryClubTeam, clubTeams, sportPreferences } =
    worldCupTeams ?? EMPTY_PROFILE_WORLD_CUP_TEAMS;
  // flat() merges single teams and team lists into one list. Empty slots are skipped, and a team
  // with a blank code doesn't count.
  return resolveMatchdaySportsLayerActive({
    hasSelectedTeams: [primaryTeam, followedTeams, primaryClubTeam, clubTeams]
      .flat()
      .some((team) => team?.code.trim()),
    hasSelectedSports: selectedSportsInterestIds(interestClusters).length > 0,
    hasSportFavorites: SPORTS_INTEREST_IDS.some((sportId) => sportPreferences?.[sportId]?.favoriteIds.length),
  });
}
