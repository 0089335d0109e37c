/*
 * Tests how team records are normalised, patched and chosen between, and when the onboarding
 * answers count. Each team is built with its code as label, so a label such as 'England' in a
 * result shows that the catalogue entry replaced it.
 */
import {
  mergeProfileWorldCupTeamPatch,
  normalizeProfileWorldCupTeams,
  retainLocalWorldCupTeamsAuthority,
} from './profileWorldCupTeams';
import { resolveProfileTeamPreferences } from './resolveTeamPreferences';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS as EMPTY } from './teamPreference';

const team = (code: string) => ({ code, label: code });
const ON = { notificationsEnabled: true, matchRemindersEnabled: true };
const OFF = { notificationsEnabled: false, matchRemindersEnabled: false };

test('normalising merges aliases into one team with one set of alerts', () => {
  const normalized = normalizeProfileWorldCupTeams({
    ...EMPTY,
    primaryTeam: team('BR'),
    followedTeams: ['ENG', 'GB-ENG', '', 'bra'].map(team),
    teamAlertSettings: { ENG: ON, 'GB-ENG': OFF, ARG: OFF, 'club:roma': ON },
  });
  // 'ENG' and 'GB-ENG' become one team, the empty code is dropped, and 'bra' is the primary team
  // BR again.
  expect(normalized.followedTeams).toMatchObject([{ code: 'GB-ENG', label: 'England' }]);
  // The OFF under 'GB-ENG' beats the ON under its alias, although the alias comes first.
  expect(normalized.teamAlertSettings).toEqual({ 'GB-ENG': OFF, AR: OFF, 'club:roma': ON });
});

test('an edit raises the revision, and an undefined value removes the primary team but no followed teams', () => {
  const base = {
    ...EMPTY,
    modeEnabled: true,
    primaryTeam: team('BR'),
    followedTeams: [team('MX')],
    revision: 4,
  };
  const merged = mergeProfileWorldCupTeamPatch(base, {
    primaryTeam: undefined,
    followedTeams: undefined,
    preferences: { matchAlertsAndUpdates: false },
  });
  expect(merged).toMatchObject({
    revision: 5,
    modeEnabled: true,
    primaryTeam: undefined,
    followedTeams: [{ code: 'MX' }],
    preferences: { matchAlertsAndUpdates: false, showWatchPartiesNearMe: true },
  });
});

test.each([
  [5, 3, 'local'],
  [3, 3, 'incoming'],
  [undefined, 0, 'incoming'],
] as const)('of the revisions %s (local) and %s, the %s one is kept', (local, incoming, winner) => {
  const records = { local: { ...EMPTY, revision: local }, incoming: { ...EMPTY, revision: incoming } };
  // toBe asks for the very same object, so a merged copy would fail.
  expect(retainLocalWorldCupTeamsAuthority(records.incoming, records.local)).toBe(records[winner]);
});

test('the teams from onboarding are used only while the profile has none', () => {
  const onboarding = { worldCupModeEnabled: true, primaryTeam: team('BR') };
  // The mode is false although onboarding says true: the empty profile stores a mode of its own,
  // and that one goes first even when the teams come from onboarding.
  expect(resolveProfileTeamPreferences({ profile: { worldCupTeams: EMPTY }, onboarding })).toMatchObject({
    source: 'onboarding',
    modeEnabled: false,
    rankingInput: { primaryNationalTeamCode: 'BR' },
  });
  // One club is enough to make the profile the source, so BR from onboarding is left out.
  const worldCupTeams = { ...EMPTY, clubTeams: [team('roma')] };
  expect(resolveProfileTeamPreferences({ profile: { worldCupTeams }, onboarding })).toMatchObject({
    source: 'profile',
    allTeams: [team('roma')],
  });
  expect(resolveProfileTeamPreferences({}).source).toBe('none');
});
