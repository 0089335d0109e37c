/**
 * A member's team choices are stored as one ordered list of short texts. A national team is its code alone. Every other
 * entry has a prefix, and readers skip entries that they don't know.
 */
import { unique } from '@/core/values/lists';
import { getWorldCupHostCity } from '@/domain/worldCup/tournament/hostCities';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';

import {
  normalizeProfileWorldCupTeams,
  resolveStoredClubTeamPreference,
  resolveStoredNationalTeamPreference,
} from './profileWorldCupTeams';
import { encodeSportPreferenceEntries, parseSportPreferenceEntries } from './sportPreferences';
import {
  encodeTeamAlertSettingsEntries,
  parseTeamAlertSettingsEntries,
  WORLD_CUP_CLUB_TEAM_PREFIX,
} from './teamAlerts';
import {
  buildWorldCupFieldsInputFromProfile,
  type ProfileWorldCupTeams,
  type TeamPreference,
  type WorldCupFieldsInput,
} from './teamPreference';
import {
  DEFAULT_WORLD_CUP_WATCH_PREFERENCES,
  encodeWorldCupPreferenceEntry,
  parseWorldCupPreferenceEntries,
  WORLD_CUP_PREF_PREFIX,
  worldCupPreferenceOptions,
  type WorldCupWatchPreferences,
} from './watchPreferences';

export const WORLD_CUP_CLUB_PRIMARY_PREFIX = 'club:primary:';
export const WORLD_CUP_CLUB_FOLLOW_PREFIX = 'club:follow:';
export const WORLD_CUP_HOST_TEAM_PREFIX = 'host:';

// These two entries use the prefix for preferences, so that they don't count as teams.
const NO_PRIMARY_TEAM_ENTRY = encodeWorldCupPreferenceEntry('primaryTeam', false);
const REVISION_PREFIX = `${WORLD_CUP_PREF_PREFIX}revision:`;

type Entries = readonly string[] | null | undefined;
type ClubTeamRole = 'primary' | 'follow';

const CLUB_PREFIXES: { prefix: string; role: ClubTeamRole }[] = [
  { prefix: WORLD_CUP_CLUB_PRIMARY_PREFIX, role: 'primary' },
  { prefix: WORLD_CUP_CLUB_FOLLOW_PREFIX, role: 'follow' },
  { prefix: WORLD_CUP_CLUB_TEAM_PREFIX, role: 'follow' },
];

export function encodeClubTeamEntry(club: TeamPreference, role: ClubTeamRole): string {
  return (role === 'primary' ? WORLD_CUP_CLUB_PRIMARY_PREFIX : WORLD_CUP_CLUB_FOLLOW_PREFIX) + club.code;
}

export function parseClubTeamEntry(entry: string): { code: string; role: ClubTeamRole } | null {
  const kind = CLUB_PREFIXES.find(({ prefix }) => entry.startsWith(prefix));
  if (!kind || entry === kind.prefix) return null;
  return { code: entry.slice(kind.prefix.length), role: kind.role };
}

function valueAfter(prefix: string, entries: Entries): string | undefined {
  return entries?.find((entry) => entry.startsWith(prefix))?.slice(prefix.length);
}

export function parseWorldCupHostCityKeyFromTeams(entries: Entries): string | undefined {
  return valueAfter(WORLD_CUP_HOST_TEAM_PREFIX, entries);
}

type EntryExtras = Pick<
  ProfileWorldCupTeams,
  'primaryClubTeam' | 'teamAlertSettings' | 'sportPreferences' | 'revision'
>;

export function buildWorldCupFanPassportTeamEntries(
  answers: WorldCupFieldsInput,
  clubTeams: readonly TeamPreference[] = [],
  { primaryClubTeam, teamAlertSettings, sportPreferences, revision }: EntryExtras = {},
): string[] {
  const primaryCode = canonicalNationalTeamCode(answers.primaryTeam?.code);
  const followedCodes = (answers.followedTeams ?? []).map((team) => canonicalNationalTeamCode(team.code));
  const followedClubs = clubTeams.filter((club) => club.code && club.code !== primaryClubTeam?.code);

  const entries = [
    primaryCode,
    ...followedCodes,
    primaryClubTeam?.code ? encodeClubTeamEntry(primaryClubTeam, 'primary') : '',
    ...followedClubs.map((club) => encodeClubTeamEntry(club, 'follow')),
    answers.worldCupHostCityKey ? WORLD_CUP_HOST_TEAM_PREFIX + answers.worldCupHostCityKey : '',
    ...worldCupPreferenceOptions.map(({ key }) =>
      encodeWorldCupPreferenceEntry(key, answers.worldCupPreferences?.[key] === true),
    ),
    ...encodeTeamAlertSettingsEntries(teamAlertSettings),
    ...encodeSportPreferenceEntries(sportPreferences),
    !primaryCode && followedCodes.some(Boolean) ? NO_PRIMARY_TEAM_ENTRY : '',
    revision ? REVISION_PREFIX + revision : '',
  ];
  return unique(entries.filter(Boolean));
}

export function encodeProfileWorldCupTeams(record: ProfileWorldCupTeams): string[] {
  return buildWorldCupFanPassportTeamEntries(
    buildWorldCupFieldsInputFromProfile({ worldCupTeams: record }),
    record.clubTeams,
    record,
  );
}

/** The mode switch is stored in a column of its own. */
export function parseProfileWorldCupTeams(
  stored: Entries,
  modeEnabled: boolean | null | undefined,
): ProfileWorldCupTeams {
  const entries = stored ?? [];
  const nationalTeams = entries.flatMap((entry) => resolveStoredNationalTeamPreference(entry) ?? []);
  const hostCityKey = parseWorldCupHostCityKeyFromTeams(entries) || undefined;
  const revision = Number(valueAfter(REVISION_PREFIX, entries));

  return normalizeProfileWorldCupTeams({
    modeEnabled: modeEnabled === true,
    primaryTeam: entries.includes(NO_PRIMARY_TEAM_ENTRY) ? undefined : nationalTeams[0],
    followedTeams: nationalTeams,
    ...parseClubTeams(entries),
    hostCityKey,
    hostCityName: getWorldCupHostCity(hostCityKey)?.displayName,
    preferences: parseWatchPreferences(entries),
    teamAlertSettings: parseTeamAlertSettingsEntries(entries),
    sportPreferences: parseSportPreferenceEntries(entries),
    revision: Number.isSafeInteger(revision) && revision > 0 ? revision : 0,
  });
}

function parseClubTeams(
  entries: readonly string[],
): Pick<ProfileWorldCupTeams, 'primaryClubTeam' | 'clubTeams'> {
  const clubs = entries.flatMap((entry) => parseClubTeamEntry(entry) ?? []);
  const primaryCode = clubs.find((club) => club.role === 'primary')?.code;
  const followedCodes = new Set(clubs.map((club) => club.code).filter((code) => code !== primaryCode));
  return {
    primaryClubTeam: primaryCode ? resolveStoredClubTeamPreference(primaryCode) : undefined,
    clubTeams: [...followedCodes].flatMap((code) => resolveStoredClubTeamPreference(code) ?? []),
  };
}

function parseWatchPreferences(entries: readonly string[]): WorldCupWatchPreferences {
  const stored = parseWorldCupPreferenceEntries(entries);
  const preferences = { ...DEFAULT_WORLD_CUP_WATCH_PREFERENCES };
  for (const { key } of worldCupPreferenceOptions) preferences[key] = stored[key] ?? preferences[key];
  return preferences;
}
