/*
 * Describes each major sports event as one MajorEvent object that joins its dates, hub
 * capabilities, relevance functions, fixtures and links. The data comes from the fixture, golf,
 * tennis and World Cup modules; this code mostly wires it together and adds display keys. In each
 * object, eventToInput makes the input that hasSignal then judges, so both must come from the same
 * event. Matches, teams, cities and players are reached through functions, which gives the events
 * one shape whether their data is a constant, a built list or empty.
 */
import {
  OFFICIAL_SPORTS_LINKS,
  TOUR_CHAMPIONSHIP_LEADERBOARD_URL,
  TOUR_CHAMPIONSHIP_TEE_TIMES_URL,
} from '@config/sportsLinks';

import { buildAppLink } from '@/domain/shell/routeHref';
import { WORLD_CUP_2026_CONFIG } from '@/domain/worldCup/tournament/campaign';
import { worldCupHostCities2026 } from '@/domain/worldCup/tournament/hostCities';
import { getWorldCupMatchById, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { WORLD_CUP_MATCH_ID_PATTERN } from '@/domain/worldCup/tournament/matchIds';
import { eventToWorldCupRelevanceInput, hasWorldCupSignal } from '@/domain/worldCup/tournament/relevance';
import { getWorldCupTeamByCode, worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { toSportsRelevanceInput } from '../relevanceInput';
import { majorSportsDeepLink, type MajorEvent } from './majorEvent';
import * as relevance from './relevance';
import * as golf from './tourChampionship';
import * as fixtures from './tournamentFixtures';
import * as tennis from './usOpen';
import { listUsOpen2026Players } from './usOpenPlayers';

/**
 * Each id is used twice, for the event and for its lifecycle, and some also go into the deep link.
 * The constants keep these uses equal.
 */
export const SUPER_BOWL_LXI_ID = 'super_bowl_lxi';
const MARCH_MADNESS_2027_ID = 'march_madness_2027';
const COPA_AMERICA_2027_ID = 'copa_america_2027';
const EURO_2028_ID = 'euro_2028';
export const LA28_OLYMPICS_ID = 'la28_olympics';

/**
 * Each preset builds on the one before it, so a change to WITH_GROUPS also reaches KNOCKOUT and
 * INDIVIDUAL unless they override that key. INDIVIDUAL ends up with a city hub and multiple
 * matches, but no group stage and no team hub.
 */
const WITH_GROUPS = { hasGroupStage: true, hasCityHub: true, hasTeamHub: true, hasMultipleMatches: true };
const KNOCKOUT = { ...WITH_GROUPS, hasGroupStage: false };
const INDIVIDUAL = { ...KNOCKOUT, hasTeamHub: false };
/**
 * Written out in full instead of spread, so changes to the other presets don't reach it.
 */
const NO_HUBS = { hasGroupStage: false, hasCityHub: false, hasTeamHub: false, hasMultipleMatches: false };

/**
 * One object serves as both the city list entry and the market, which keeps the two in step.
 */
const ATLANTA = { cityKey: golf.TOUR_CHAMPIONSHIP_2026_HOST_CITY_KEY, displayName: 'Atlanta' };

/**
 * For events with a single official link. The const assertion keeps the label key a literal type
 * instead of widening it to string.
 */
const scheduleLink = (url: string) => [{ labelKey: 'majorSports.officialSchedule', url }] as const;

/**
 * The id and the whole lifecycle come from the World Cup campaign config, so its dates must be
 * changed there. The two lookups are wrapped to turn a missing result into null, which is also
 * what the LA28 entry returns when it has no match.
 */
export const WORLD_CUP_2026_MAJOR_EVENT: MajorEvent = {
  id: WORLD_CUP_2026_CONFIG.id,
  sport: 'soccer',
  displayName: 'World Cup 2026',
  lifecycle: WORLD_CUP_2026_CONFIG,
  capabilities: WITH_GROUPS,
  relevance: { eventToInput: eventToWorldCupRelevanceInput, hasSignal: hasWorldCupSignal },
  matches: {
    idPattern: WORLD_CUP_MATCH_ID_PATTERN,
    allMatches: () => worldCupMatches2026,
    getMatchById: (id) => getWorldCupMatchById(id) ?? null,
  },
  teams: {
    allTeams: () => worldCupTeamMetadata2026,
    getTeamByCode: (code) => getWorldCupTeamByCode(code) ?? null,
  },
  cities: { allCities: () => worldCupHostCities2026 },
  deepLinkBase: buildAppLink('/world-cup/matches', {}),
};

/**
 * displayName holds the sport; the tournament's own name is in experience.competition. The
 * lifecycle starts with Fan Week on 23 August, a week before the main draw. The featured session
 * id must equal one generated from the tennis stages, so renaming the r1 stage, or cutting it to
 * one day, would break the link between them.
 */
export const US_OPEN_2026_MAJOR_EVENT: MajorEvent = {
  id: tennis.US_OPEN_2026_ID,
  sport: tennis.US_OPEN_2026_SPORT,
  displayName: 'Tennis',
  displayNameKey: 'majorSports.sports.tennis',
  lifecycle: {
    id: tennis.US_OPEN_2026_ID,
    startsAt: tennis.US_OPEN_2026_STARTS_AT,
    eventEndsAt: tennis.US_OPEN_2026_EVENT_ENDS_AT,
    endsAt: tennis.US_OPEN_2026_ENDS_AT,
  },
  capabilities: INDIVIDUAL,
  relevance: {
    eventToInput: relevance.eventToUsOpen2026RelevanceInput,
    hasSignal: relevance.hasUsOpen2026Signal,
  },
  matches: {
    idPattern: tennis.US_OPEN_2026_MATCH_ID_PATTERN,
    allMatches: tennis.usOpen2026SessionsAsMatches,
    getMatchById: tennis.getUsOpen2026SessionById,
  },
  cities: {
    // Lists the metro area first, then Queens and Flushing as entries of their own, so content
    // filed under any of the three keys can be matched to the event.
    allCities: () => [
      { cityKey: tennis.US_OPEN_2026_HOST_CITY_KEY, displayName: 'New York' },
      { cityKey: 'queens', displayName: tennis.US_OPEN_2026_BOROUGH },
      { cityKey: 'flushing', displayName: 'Flushing Meadows' },
    ],
  },
  players: { allPlayers: listUsOpen2026Players },
  experience: {
    shape: 'tennis',
    competition: 'US Open',
    dateLabelKey: 'majorSports.usOpen.dateLabel',
    statusLabelKey: 'majorSports.usOpen.statusNow',
    timeZone: tennis.US_OPEN_2026_TIME_ZONE,
    venueName: 'USTA Billie Jean King National Tennis Center',
    market: { cityKey: tennis.US_OPEN_2026_HOST_CITY_KEY, displayName: 'NYC Metro' },
    officialLinks: scheduleLink(OFFICIAL_SPORTS_LINKS.usOpen),
    featuredSessionIds: ['uso2026-r1-day-1'],
    localKeywords: ['us open', 'tennis', 'flushing', 'queens', 'watch party', 'fan week', 'after party'],
  },
  deepLinkBase: buildAppLink('/us-open', {}),
};

/**
 * The id pattern here accepts only the four rounds, whereas the relevance test accepts anything
 * starting with tour2026-. An id such as tour2026-player-sam-burns therefore passes the relevance
 * test but isn't a match id. A fifth round would need this pattern widened as well.
 */
export const TOUR_CHAMPIONSHIP_2026_MAJOR_EVENT: MajorEvent = {
  id: golf.TOUR_CHAMPIONSHIP_2026_ID,
  sport: 'golf',
  displayName: 'Golf',
  displayNameKey: 'majorSports.sports.golf',
  lifecycle: {
    id: golf.TOUR_CHAMPIONSHIP_2026_ID,
    startsAt: golf.TOUR_CHAMPIONSHIP_2026_STARTS_AT,
    eventEndsAt: golf.TOUR_CHAMPIONSHIP_2026_EVENT_ENDS_AT,
    endsAt: golf.TOUR_CHAMPIONSHIP_2026_ENDS_AT,
  },
  capabilities: INDIVIDUAL,
  relevance: {
    eventToInput: relevance.eventToTourChampionship2026RelevanceInput,
    hasSignal: relevance.hasTourChampionship2026Signal,
  },
  matches: {
    idPattern: /^tour2026-round-[1-4]$/,
    // Wrapped in a function because the rounds are a constant array, while the lookup below is
    // already a function.
    allMatches: () => golf.TOUR_CHAMPIONSHIP_2026_ROUNDS,
    getMatchById: golf.getTourChampionshipRoundById,
  },
  cities: { allCities: () => [ATLANTA] },
  players: { allPlayers: () => golf.TOUR_CHAMPIONSHIP_2026_FIELD },
  experience: {
    shape: 'golf',
    competition: 'FedExCup Playoffs',
    dateLabelKey: 'majorSports.tourChampionship.dateLabel',
    statusLabelKey: 'majorSports.tourChampionship.statusTomorrow',
    timeZone: 'America/New_York',
    venueName: golf.TOUR_CHAMPIONSHIP_2026_VENUE,
    market: ATLANTA,
    officialLinks: [
      { labelKey: 'majorSports.officialLeaderboard', url: TOUR_CHAMPIONSHIP_LEADERBOARD_URL },
      { labelKey: 'majorSports.officialTeeTimes', url: TOUR_CHAMPIONSHIP_TEE_TIMES_URL },
    ],
    localKeywords: ['tour championship', 'fedexcup', 'east lake', 'golf', 'watch party', 'hospitality'],
  },
  deepLinkBase: buildAppLink('/tour-championship', {}),
};

/** The constant's name says LX, but this is Super Bowl LXI, the game of February 2027. */
export const SUPER_BOWL_LX_MAJOR_EVENT: MajorEvent = {
  id: SUPER_BOWL_LXI_ID,
  sport: 'football',
  displayName: 'Super Bowl LXI',
  lifecycle: {
    id: SUPER_BOWL_LXI_ID,
    startsAt: '2027-01-31T00:00:00.000Z',
    eventEndsAt: '2027-02-15T03:30:00.000Z',
    endsAt: '2027-02-15T09:00:00.000Z',
  },
  capabilities: NO_HUBS,
  relevance: {
    eventToInput: relevance.eventToSuperBowlRelevanceInput,
    hasSignal: relevance.hasSuperBowlSignal,
  },
  matches: {
    idPattern: fixtures.SUPER_BOWL_MATCH_ID_PATTERN,
    // The single game still goes into an array, as in the other events, and NO_HUBS agrees with it
    // by turning hasMultipleMatches off. Teams are given although hasTeamHub is false: the data
    // and the hub are set separately. The event's end, 03:30 UTC, is four hours after the kickoff
    // in the fixture.
    allMatches: () => [fixtures.SUPER_BOWL_LXI_MATCH],
    getMatchById: fixtures.getSuperBowlMatchById,
  },
  teams: { allTeams: () => fixtures.SUPER_BOWL_LXI_TEAMS, getTeamByCode: fixtures.getSuperBowlTeamByCode },
  deepLinkBase: buildAppLink('/super-bowl', {}),
};

/**
 * eventEndsAt is midnight in New York after the championship game of 5 April, and endsAt follows
 * five hours later. The venue and market describe the final's host, Detroit, which is also the
 * host city key of the championship fixture, so a move of the final has to be made in both places.
 */
export const MARCH_MADNESS_2027_MAJOR_EVENT: MajorEvent = {
  id: MARCH_MADNESS_2027_ID,
  sport: 'basketball',
  displayName: 'March Madness 2027',
  lifecycle: {
    id: MARCH_MADNESS_2027_ID,
    startsAt: '2027-03-14T04:00:00.000Z',
    eventEndsAt: '2027-04-06T04:00:00.000Z',
    endsAt: '2027-04-06T09:00:00.000Z',
  },
  capabilities: KNOCKOUT,
  relevance: {
    eventToInput: relevance.eventToMarchMadnessRelevanceInput,
    hasSignal: relevance.hasMarchMadnessSignal,
  },
  matches: {
    idPattern: fixtures.MARCH_MADNESS_MATCH_ID_PATTERN,
    // Only one first-round game and the championship are listed, although KNOCKOUT announces
    // multiple matches.
    allMatches: () => fixtures.MARCH_MADNESS_2027_MATCHES,
    getMatchById: fixtures.getMarchMadness2027MatchById,
  },
  teams: {
    allTeams: () => fixtures.MARCH_MADNESS_2027_TEAMS,
    getTeamByCode: fixtures.getMarchMadness2027TeamByCode,
  },
  experience: {
    shape: 'overview',
    competition: 'March Madness 2027',
    dateLabelKey: 'majorSports.marchMadness.dates',
    overviewCopyKey: 'majorSports.marchMadness.description',
    statusLabelKey: 'majorSports.status.upcoming',
    timeZone: 'America/New_York',
    venueName: 'Ford Field',
    market: { cityKey: 'detroit', displayName: 'Detroit' },
    officialLinks: scheduleLink(OFFICIAL_SPORTS_LINKS.marchMadness),
    localKeywords: ['march madness', 'final four'],
  },
  deepLinkBase: majorSportsDeepLink(MARCH_MADNESS_2027_ID),
};

/**
 * The event id says 2027, while its fixtures and their ids say 2028; both mean the edition of
 * summer 2027. The window opens two weeks before the first match on 12 June. There is no
 * experience block, so code reading one must cope with its absence, as it must for the World Cup
 * and the Super Bowl.
 */
export const COPA_AMERICA_2027_MAJOR_EVENT: MajorEvent = {
  id: COPA_AMERICA_2027_ID,
  sport: 'soccer',
  displayName: 'Copa América 2027',
  lifecycle: {
    id: COPA_AMERICA_2027_ID,
    startsAt: '2027-05-29T00:00:00.000Z',
    eventEndsAt: '2027-07-05T23:00:00.000Z',
    endsAt: '2027-07-06T09:00:00.000Z',
  },
  capabilities: WITH_GROUPS,
  relevance: {
    eventToInput: relevance.eventToCopaAmericaRelevanceInput,
    hasSignal: relevance.hasCopaAmericaSignal,
  },
  matches: {
    idPattern: fixtures.COPA_AMERICA_MATCH_ID_PATTERN,
    // Returns the shared array itself, so callers must treat it as read-only.
    allMatches: () => fixtures.COPA_AMERICA_2028_MATCHES,
    getMatchById: fixtures.getCopaAmerica2028MatchById,
  },
  teams: {
    allTeams: () => fixtures.COPA_AMERICA_2028_TEAMS,
    getTeamByCode: fixtures.getCopaAmerica2028TeamByCode,
  },
  deepLinkBase: majorSportsDeepLink(COPA_AMERICA_2027_ID),
};

/**
 * The start is midnight in London on 9 June, the day of the first fixture, because British summer
 * time is an hour ahead of UTC. The event ends at 23:00 London time on the day of the final. The
 * market pairs the city key of London with the stadium's name as its display text.
 */
export const EURO_2028_MAJOR_EVENT: MajorEvent = {
  id: EURO_2028_ID,
  sport: 'soccer',
  displayName: 'UEFA Euro 2028',
  lifecycle: {
    id: EURO_2028_ID,
    startsAt: '2028-06-08T23:00:00.000Z',
    eventEndsAt: '2028-07-09T22:00:00.000Z',
    endsAt: '2028-07-10T04:00:00.000Z',
  },
  capabilities: WITH_GROUPS,
  relevance: {
    eventToInput: relevance.eventToEuro2028RelevanceInput,
    hasSignal: relevance.hasEuro2028Signal,
  },
  matches: {
    idPattern: fixtures.EURO_2028_MATCH_ID_PATTERN,
    allMatches: () => fixtures.EURO_2028_MATCHES,
    getMatchById: fixtures.getEuro2028MatchById,
  },
  teams: { allTeams: () => fixtures.EURO_2028_TEAMS, getTeamByCode: fixtures.getEuro2028TeamByCode },
  experience: {
    shape: 'overview',
    competition: 'UEFA Euro 2028',
    dateLabelKey: 'majorSports.euro.dates',
    overviewCopyKey: 'majorSports.euro.description',
    statusLabelKey: 'majorSports.status.upcoming',
    timeZone: 'Europe/London',
    venueName: '',
    market: { cityKey: 'london', displayName: 'Wembley Stadium' },
    officialLinks: scheduleLink(OFFICIAL_SPORTS_LINKS.euro),
    localKeywords: ['uefa euro', 'euro 2028'],
  },
  deepLinkBase: majorSportsDeepLink(EURO_2028_ID),
};

/**
 * Has no fixtures, so getMatchById returns null even for an id that fits the pattern. The signal
 * test reads only title, description and tags, which is why the plain conversion without flags is
 * enough here. An event with an la28- match id therefore still needs matching words to count. The
 * times are midnights in Los Angeles, seven hours behind UTC in July.
 */
export const LA28_OLYMPICS_MAJOR_EVENT: MajorEvent = {
  id: LA28_OLYMPICS_ID,
  sport: 'multi_sport',
  displayName: 'LA28 Olympic Games',
  displayNameKey: 'majorSports.olympics.title',
  lifecycle: {
    id: LA28_OLYMPICS_ID,
    startsAt: '2028-07-10T07:00:00Z',
    eventEndsAt: '2028-07-31T07:00:00Z',
    endsAt: '2028-08-01T07:00:00Z',
  },
  capabilities: NO_HUBS,
  relevance: { eventToInput: toSportsRelevanceInput, hasSignal: relevance.hasLa28Signal },
  matches: { idPattern: /^la28-/, allMatches: () => [], getMatchById: () => null },
  experience: {
    shape: 'overview',
    competition: 'LA28 Olympic Games',
    dateLabelKey: 'majorSports.olympics.dates',
    overviewCopyKey: 'majorSports.olympics.description',
    statusLabelKey: 'majorSports.status.upcoming',
    timeZone: 'America/Los_Angeles',
    venueName: '',
    market: { cityKey: 'los-angeles', displayName: 'Los Angeles' },
    officialLinks: scheduleLink(OFFICIAL_SPORTS_LINKS.olympics),
    localKeywords: ['LA28', '2028 Olympics'],
  },
  deepLinkBase: majorSportsDeepLink(LA28_OLYMPICS_ID),
};
