/*
 * Tests adding, removing and promoting teams, starting from an empty profile, where the first team
 * added becomes the primary one.
 */
import { addTeam, listTeams, makeTeamPrimary, removeTeam } from './editTeams';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS } from './teamPreference';

const teamOf = (code: string) => ({ code, label: code });
const codesOf = (teams: typeof EMPTY_PROFILE_WORLD_CUP_TEAMS) =>
  listTeams(teams, 'national').map(({ code }) => code);

test('removing the primary team makes the next followed team primary, and no team is listed twice', () => {
  const teams = ['MX', 'GB-ENG', 'BR'].reduce(
    (chosen, code) => addTeam(chosen, 'national', teamOf(code)),
    EMPTY_PROFILE_WORLD_CUP_TEAMS,
  );
  expect(removeTeam(teams, 'national', 'MX').primaryTeam?.code).toBe('GB-ENG');
  // 'ENG' removes the team stored as 'GB-ENG', since national codes also match by alias.
  expect(codesOf(removeTeam(teams, 'national', 'ENG'))).toEqual(['MX', 'BR']);
  // The promoted team moves to the front and the others keep their order.
  expect(codesOf(makeTeamPrimary(teams, 'national', teamOf('BR')))).toEqual(['BR', 'MX', 'GB-ENG']);
  expect(
    removeTeam(addTeam(EMPTY_PROFILE_WORLD_CUP_TEAMS, 'club', teamOf('a')), 'club', 'a').primaryClubTeam,
  ).toBe(undefined);
});
