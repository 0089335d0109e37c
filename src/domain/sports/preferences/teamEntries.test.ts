import { resolveStoredClubTeamPreference, resolveStoredNationalTeamPreference } from './profileWorldCupTeams';
import { mergeSportsInterests } from './sportInterests';
import { dropFavoritesOfOtherSports, parseSportPreferenceEntries } from './sportPreferences';
import {
  buildWorldCupFanPassportTeamEntries,
  encodeProfileWorldCupTeams,
  parseProfileWorldCupTeams,
} from './teamEntries';
import { EMPTY_PROFILE_WORLD_CUP_TEAMS, type ProfileWorldCupTeams } from './teamPreference';

const nations = (...codes: string[]) =>
  codes.flatMap((code) => resolveStoredNationalTeamPreference(code) ?? []);
const clubs = (...codes: string[]) => codes.flatMap((code) => resolveStoredClubTeamPreference(code) ?? []);

const record: ProfileWorldCupTeams = {
  modeEnabled: true,
  primaryTeam: nations('BR')[0],
  followedTeams: nations('GB-ENG', 'MX'),
  primaryClubTeam: clubs('barcelona')[0],
  clubTeams: clubs('arsenal'),
  hostCityKey: 'miami',
  hostCityName: 'Miami',
  preferences: { ...EMPTY_PROFILE_WORLD_CUP_TEAMS.preferences, matchAlertsAndUpdates: false },
  teamAlertSettings: { 'club:barcelona': { notificationsEnabled: true, matchRemindersEnabled: false } },
  sportPreferences: { tennis: { showEvents: true, alertsEnabled: false, favoriteIds: ['a: é'] } },
  revision: 7,
};

test('a record is written in the stored format', () => {
  expect(encodeProfileWorldCupTeams(record)).toEqual([
    'BR',
    'GB-ENG',
    'MX',
    'club:primary:barcelona',
    'club:follow:arsenal',
    'host:miami',
    'pref:showWatchPartiesNearMe:1',
    'pref:showFanZonesAndPublicViews:1',
    'pref:matchAlertsAndUpdates:0',
    'pref:countrySupporterScenes:1',
    'team-pref:club:barcelona:alerts:1:reminders:0',
    'sport-pref:tennis:events:1:alerts:0',
    'sport-favorite:tennis:a%3A%20%C3%A9',
    'pref:revision:7',
  ]);
});

test.each([
  ['with primary teams', record],
  ['without primary teams', { ...record, primaryTeam: undefined, primaryClubTeam: undefined }],
])('a record %s is the same after it was written and read', (_, written) => {
  expect(parseProfileWorldCupTeams(encodeProfileWorldCupTeams(written), true)).toEqual(written);
});

test('a team that was chosen twice, under any code, is written once', () => {
  const entries = buildWorldCupFanPassportTeamEntries(
    { primaryTeam: { code: 'ENG', label: 'England' }, followedTeams: nations('GB-ENG') },
    clubs('barcelona'),
    { primaryClubTeam: clubs('barcelona')[0] },
  );
  expect(entries.filter((entry) => !entry.startsWith('pref:'))).toEqual(['GB-ENG', 'club:primary:barcelona']);
});

test('malformed entries are skipped, and the others are read', () => {
  const parsed = parseProfileWorldCupTeams(
    [
      'XX',
      'arg',
      'club:primary:',
      'club:follow:unknown',
      'club:arsenal',
      'host:dallas',
      'host:miami',
      'pref::0',
      'pref:countrySupporterScenes:yes',
      'pref:revision:many',
      'team-pref:BR:alerts:2:reminders:0',
      'sport-favorite:golf:%E0%A4%A',
      'sport-favorite:golf:one',
      'sport-pref:golf:events:0:alerts:1',
      'sport-pref:chess:events:1:alerts:1',
    ],
    null,
  );
  expect(parsed).toEqual({
    ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
    primaryTeam: nations('AR')[0],
    clubTeams: clubs('arsenal'),
    hostCityKey: 'dallas',
    hostCityName: 'Dallas',
    teamAlertSettings: {},
    sportPreferences: { golf: { showEvents: false, alertsEnabled: true, favoriteIds: ['one'] } },
    revision: 0,
  });
});

test('removing a sport drops its favourites, but keeps its switches', () => {
  const preferences = parseSportPreferenceEntries([
    'sport-pref:hockey:events:0:alerts:1',
    'sport-favorite:hockey:one',
    'sport-favorite:golf:two',
  ]);
  expect(dropFavoritesOfOtherSports(preferences, ['golf'])).toEqual({
    hockey: { showEvents: false, alertsEnabled: true, favoriteIds: [] },
    golf: { showEvents: true, alertsEnabled: true, favoriteIds: ['two'] },
  });
});

test('chosen sports are listed after the other interests, in catalog order', () => {
  const merged = mergeSportsInterests({
    current: [{ id: 'int-music' }, { id: 'int-sport-hockey' }, { id: 'int-sports' }],
    selectedIds: ['golf', 'tennis'],
  });
  expect(merged.map(({ id }) => id)).toEqual([
    'int-music',
    'int-sports',
    'int-sport-tennis',
    'int-sport-golf',
  ]);
});
