/*
 * Offers the favourites a member can pick for each sport and turns saved ones back into names.
 * Saved data comes from two places: favourite ids stored per sport, and football teams stored with
 * their labels. The two list functions at the end combine both, but they remove duplicates
 * differently, by label for chips and by code within each source for teams.
 */
import { uniqueBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';

import { TOUR_CHAMPIONSHIP_2026_FIELD } from '../majorEvents/tourChampionship';
import { listUsOpen2026Players } from '../majorEvents/usOpenPlayers';
import { SPORTS_INTEREST_IDS, type SportsInterestId } from '../preferences/sportInterests';
import { profileSportPreference } from '../preferences/sportPreferences';
import type { ProfileWorldCupTeams } from '../preferences/teamPreference';
import { PRO_LEAGUES, type ProLeagueKey } from './proLeagues';
import { listProTeams, NFL_2026_TEAMS, type NamedTeam } from './proTeams';

export interface SportFavoriteOption {
  /** The value that the profile stores. */
  id: string;
  label: string;
  detail?: string;
}

type SavedTeams = ProfileWorldCupTeams | null | undefined;

function teamOptions(...leagueKeys: ProLeagueKey[]): SportFavoriteOption[] {
  return listProTeams(...leagueKeys).map(({ id, label, detail }) => ({ id, label, detail }));
}

/**
 * Players are compared by name, not id, so someone on two entry lists is offered once.
 */
function playerOptions(players: readonly { id: string; name: string }[]): SportFavoriteOption[] {
  return uniqueBy(players, (player) => player.name.toLowerCase()).map(({ id, name }) => ({
    id,
    label: name,
  }));
}

export const GENERATED_PRO_SPORT_FAVORITES = {
  basketball: teamOptions('nba', 'wnba'),
  baseball: teamOptions('mlb'),
  hockey: teamOptions('nhl'),
};

/**
 * The record type requires an entry for every sport. American football stores abbreviations such
 * as "NO", while the other professional leagues store UUIDs. Football has no options here because
 * its teams are saved in their own profile fields, which listFootballTeams reads.
 */
const FAVORITE_CATALOGS: Record<SportsInterestId, readonly SportFavoriteOption[]> = {
  ...GENERATED_PRO_SPORT_FAVORITES,
  american_football: NFL_2026_TEAMS.map(({ code, label }) => ({
    id: code,
    label,
    detail: PRO_LEAGUES.nfl.detail,
  })),
  tennis: playerOptions(listUsOpen2026Players()),
  golf: playerOptions(TOUR_CHAMPIONSHIP_2026_FIELD),
  football_soccer: [],
  track_field: [],
};

export function sportFavoriteCatalog(sportId: string): readonly SportFavoriteOption[] {
  // Accepts any string, and an unknown sport gives an empty list.
  return isKeyOf(FAVORITE_CATALOGS, sportId) ? FAVORITE_CATALOGS[sportId] : [];
}

export function resolveSportFavoriteLabel(sportId: string, favoriteId: string): string | null {
  return sportFavoriteCatalog(sportId).find((option) => option.id === favoriteId)?.label ?? null;
}

/**
 * An id that is no longer in the catalog stays in the list with the id as its label, so a saved
 * favourite doesn't vanish.
 */
function listSportFavorites(saved: SavedTeams): NamedTeam[] {
  return SPORTS_INTEREST_IDS.flatMap((sportId) =>
    profileSportPreference(saved?.sportPreferences, sportId).favoriteIds.map((id) => ({
      code: id,
      label: resolveSportFavoriteLabel(sportId, id) ?? id,
    })),
  );
}

/**
 * flatMap accepts both the single primary teams and the lists, and skips missing fields. The
 * primary teams come first.
 */
function listFootballTeams(saved: SavedTeams): NamedTeam[] {
  return [saved?.primaryTeam, saved?.primaryClubTeam, saved?.followedTeams, saved?.clubTeams].flatMap(
    (teams) => teams ?? [],
  );
}

export function listSavedSportFavoriteChips(saved: SavedTeams): string[] {
  const labels = [...listSportFavorites(saved), ...listFootballTeams(saved)].map((team) => team.label.trim());
  // Chips show only text, so equal labels are merged across both sources, whatever their case.
  // Blank labels are dropped first.
  return uniqueBy(labels.filter(Boolean), (label) => label.toLowerCase());
}

export function listSavedSportFavoriteTeams(saved: SavedTeams): NamedTeam[] {
  // The same code can mean two teams: "NO" is Norway and New Orleans. So remove duplicates only within each list.
  return [listFootballTeams(saved), listSportFavorites(saved)].flatMap((teams) => {
    // Entries that lack a code or a label after trimming are dropped. The combined result can
    // still hold one code twice, so callers can't use the code alone as a unique key.
    const named = teams
      .map(({ code, label }) => ({ code: code.trim(), label: label.trim() }))
      .filter(({ code, label }) => code && label);
    return uniqueBy(named, (team) => team.code.toLowerCase());
  });
}
