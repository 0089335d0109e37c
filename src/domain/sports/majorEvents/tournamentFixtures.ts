// Events whose teams aren't decided yet. Each lists only one or two matches, with "TBD" in place of the teams.
import { fixtureLookup, teamLookup, type MajorEventFixture, type MajorEventTeam } from './majorEvent';

/**
 * Spread first in each fixture, so that fields written after it win. Once a team is known, its
 * name must go after the spread, or "TBD" would overwrite it.
 */
const UNDRAWN = { status: 'scheduled', homeTeam: 'TBD', awayTeam: 'TBD' };

/**
 * Serves both as the event's id pattern and as a relevance signal. It is anchored and needs
 * exactly three digits, so sb-lxi-1 doesn't match.
 */
export const SUPER_BOWL_MATCH_ID_PATTERN = /^sb-lxi-\d{3}$/;
/**
 * The kickoff is 15:30 in Los Angeles, still on the day given in date.
 */
export const SUPER_BOWL_LXI_MATCH: MajorEventFixture = {
  ...UNDRAWN,
  id: 'sb-lxi-001',
  date: '2027-02-14',
  hostCityKey: 'inglewood',
  kickoffIso: '2027-02-14T23:30:00.000Z',
  venueName: 'SoFi Stadium',
};
/**
 * Stand for the two conference champions, which have no flag, hence the null.
 */
export const SUPER_BOWL_LXI_TEAMS: readonly MajorEventTeam[] = [
  { code: 'AFC', label: 'AFC Champion (TBD)', flagEmoji: null },
  { code: 'NFC', label: 'NFC Champion (TBD)', flagEmoji: null },
];
export const getSuperBowlMatchById = fixtureLookup([SUPER_BOWL_LXI_MATCH]);
export const getSuperBowlTeamByCode = teamLookup(SUPER_BOWL_LXI_TEAMS);

export const EURO_2028_MATCH_ID_PATTERN = /^euro2028-\d{3}$/;
/**
 * Holds the first match and the final, so the array's length is not the tournament's number of
 * matches.
 */
export const EURO_2028_MATCHES: readonly MajorEventFixture[] = [
  { ...UNDRAWN, id: 'euro2028-001', date: '2028-06-09', stage: 'group_stage', hostCityKey: 'cardiff' },
  { ...UNDRAWN, id: 'euro2028-051', date: '2028-07-09', stage: 'final', hostCityKey: 'london' },
];
export const EURO_2028_TEAMS: readonly MajorEventTeam[] = [
  { code: 'ENG', label: 'England (host)', flagEmoji: '🏴' },
  { code: 'IRL', label: 'Ireland (host)', flagEmoji: '🇮🇪' },
];
export const getEuro2028MatchById = fixtureLookup(EURO_2028_MATCHES);
export const getEuro2028TeamByCode = teamLookup(EURO_2028_TEAMS);

// The fixture ids of the 2027 edition contain 2028. Links use these ids, so don't change them.
export const COPA_AMERICA_MATCH_ID_PATTERN = /^copa2028-\d{3}$/;
/**
 * Take the year from date, never from the id: copa2028-032 is played on 2027-07-05. The host city
 * key is a placeholder and names no city.
 */
export const COPA_AMERICA_2028_MATCHES: readonly MajorEventFixture[] = [
  { ...UNDRAWN, id: 'copa2028-001', date: '2027-06-12', stage: 'group_stage', hostCityKey: 'tbd-host-city' },
  { ...UNDRAWN, id: 'copa2028-032', date: '2027-07-05', stage: 'final', hostCityKey: 'tbd-host-city' },
];
export const COPA_AMERICA_2028_TEAMS: readonly MajorEventTeam[] = [
  { code: 'ARG', label: 'Argentina', flagEmoji: '🇦🇷' },
  { code: 'BRA', label: 'Brazil', flagEmoji: '🇧🇷' },
];
/**
 * The 2028 in these lookup names follows the ids; the matches they return are those of 2027.
 */
export const getCopaAmerica2028MatchById = fixtureLookup(COPA_AMERICA_2028_MATCHES);
export const getCopaAmerica2028TeamByCode = teamLookup(COPA_AMERICA_2028_TEAMS);

/**
 * Looser than the other patterns here, because these ids contain words: a three-digit rule would
 * reject both mm2027-r1-001 and mm2027-championship.
 */
export const MARCH_MADNESS_MATCH_ID_PATTERN = /^mm2027-[a-z0-9-]+$/;
export const MARCH_MADNESS_2027_MATCHES: readonly MajorEventFixture[] = [
  {
    ...UNDRAWN,
    id: 'mm2027-r1-001',
    date: '2027-03-19',
    round: 'first_round',
    hostCityKey: 'tbd-regional-site',
  },
  {
    ...UNDRAWN,
    id: 'mm2027-championship',
    date: '2027-04-05',
    round: 'championship',
    hostCityKey: 'detroit',
  },
];
/**
 * The codes are placeholders too, so they must differ from each other for the lookup by code to
 * tell the teams apart.
 */
export const MARCH_MADNESS_2027_TEAMS: readonly MajorEventTeam[] = [
  { code: 'TBD1', label: 'Region 1 Seed (TBD)', flagEmoji: null },
  { code: 'TBD2', label: 'Region 2 Seed (TBD)', flagEmoji: null },
];
export const getMarchMadness2027MatchById = fixtureLookup(MARCH_MADNESS_2027_MATCHES);
export const getMarchMadness2027TeamByCode = teamLookup(MARCH_MADNESS_2027_TEAMS);
