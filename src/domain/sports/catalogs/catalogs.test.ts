/*
 * Tests the team catalogs together with the filters, search and saved favourites built on them.
 * The expected labels come from the real catalog data, so a change to a team's name or position
 * there can fail a test here.
 */
import { isUuid } from '@/core/text/uuid';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from '../preferences/teamPreference';
import {
  FEATURED_NATIONAL_TEAM_CODES,
  filterClubTeamCatalog,
  filterNationalTeamsCatalog,
} from './catalogFilters';
import { resolveLocalProTeamProfile } from './localProTeams';
import { GENERATED_LOCAL_PRO_TEAMS } from './proTeams';
import {
  listSavedSportFavoriteChips,
  listSavedSportFavoriteTeams,
  sportFavoriteCatalog,
} from './sportFavorites';
import { searchTeams } from './teamSearch';

const labels = (teams: readonly { label: string }[]) => teams.map(({ label }) => label);

// Comparing the offending teams with an empty list makes a failure print exactly which entries are
// wrong.
test('every professional team has a backend id and plays in a known city', () => {
  expect(
    GENERATED_LOCAL_PRO_TEAMS.filter((team) => !isUuid(team.id) || !getSupportedCity(team.cityKey)),
  ).toEqual([]);
});

test('national teams are listed with featured ones first and without chosen ones, and are found by name or confederation', () => {
  const offer = (query: string, selected: string[]) =>
    labels(filterNationalTeamsCatalog(worldCupTeamMetadata2026, query, selected, { limit: 2 }));
  // Choosing "ESP" must also remove the team that the featured list calls "ES", so Brazil and
  // Argentina move up.
  expect(offer('', ['ESP'])).toEqual(['Brazil', 'Argentina']);
  // With every featured team chosen, the filter falls back to the other teams in catalog order.
  expect(offer('', FEATURED_NATIONAL_TEAM_CODES)).toEqual(['South Africa', 'Czechia']);
  expect(offer('turkiye', [])).toEqual(['Türkiye']);
  expect(offer('ofc', [])).toEqual(['New Zealand']);
});

test('the club filter combines league, query and exclusions', () => {
  // "uruguay" matches the clubs' country, and excluding one club leaves the other.
  const filter = { leagueTab: 'South America', query: 'uruguay', excludeCodes: new Set(['club-nacional']) };
  expect(labels(filterClubTeamCatalog(filter))).toEqual(['Peñarol']);
});

// The cases cover a code after "@", missing accents, partial words, several teams in one query and
// typing errors. "nets" must not also find the Hornets, whose name ends in the same letters. One
// word that matches nothing, as in "rangers tacos", empties the result. For "pa", national teams
// come before professional ones. "ck" finds nothing although it occurs inside "Knicks".
test.each([
  ['@NYK', 1, ['New York Knicks']],
  ['montreal', 8, ['Montréal Canadiens']],
  ['CURAÇAO', 8, ['Curaçao']],
  ['pa', 4, ['Panama', 'Paraguay', 'Carolina Panthers', 'Green Bay Packers']],
  ['nick', 8, ['New York Knicks']],
  ['nets', 8, ['Brooklyn Nets']],
  ['rangers bruins', 8, ['New York Rangers', 'Boston Bruins']],
  ['rangers tacos', 8, []],
  ['knciks', 8, ['New York Knicks']],
  ['argentna', 8, ['Argentina']],
  ['bosnia herzegovina', 8, ['Bosnia and Herzegovina']],
  ['ck', 8, []],
  ['@n', 8, []],
])('a team search for "%s" with a limit of %i finds %j', (query, limit, expected) => {
  expect(labels(searchTeams(query, limit))).toEqual(expected);
});

test('a national team can be found by its translated name', () => {
  const inSpanish = (label: string) => (label === 'Germany' ? 'Alemania' : label);
  // Both the translated and the original name must work, and the result keeps the original label.
  for (const query of ['aleman', 'german']) {
    expect(labels(searchTeams(query, 8, inSpanish))).toEqual(['Germany']);
    const found = filterNationalTeamsCatalog(worldCupTeamMetadata2026, query, [], {
      translateName: inSpanish,
    });
    expect(labels(found)).toEqual(['Germany']);
  }
});

test('a local team has a profile under its key', () => {
  expect(resolveLocalProTeamProfile('local-pro:mx-cdmx-america')).toMatchObject({
    name: 'Club América',
    categories: ['soccer'],
  });
  // The bare team id is not a key. The prefix is required.
  expect(resolveLocalProTeamProfile('mx-cdmx-america')).toBeNull();
});

test('each saved favourite is listed once, and two teams with the same code are both listed', () => {
  const norway = { code: 'NO', label: 'Norway' };
  const favorites = (id: string) => ({ showEvents: true, alertsEnabled: true, favoriteIds: [id] });
  // Norway is saved twice and must appear once. "NO" is also the code of New Orleans, so removing
  // duplicates by code across both lists would lose a team. "retired" is in no catalog and is
  // therefore shown as its own id.
  const saved = {
    ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
    primaryTeam: norway,
    followedTeams: [norway],
    sportPreferences: { tennis: favorites('retired'), american_football: favorites('NO') },
  };
  // Chips start with the sport favourites, while the team list starts with the football teams.
  expect(listSavedSportFavoriteChips(saved)).toEqual(['New Orleans Saints', 'retired', 'Norway']);
  expect(labels(listSavedSportFavoriteTeams(saved))).toEqual(['Norway', 'New Orleans Saints', 'retired']);
});

test('a tennis player on two entry lists is offered once', () => {
  expect(sportFavoriteCatalog('tennis')).toHaveLength(21);
});
