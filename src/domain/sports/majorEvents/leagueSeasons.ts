import { OFFICIAL_SPORTS_LINKS } from '@config/sportsLinks';
import type { TranslationKey } from '@i18n/translationKey';

import { DAY_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { detectEventSport } from '@/domain/imagery/eventSport';

import type { ProLeagueKey } from '../catalogs/proLeagues';
import { getNfl2026Team, listProTeams, NFL_2026_TEAMS } from '../catalogs/proTeams';
import { toSportsRelevanceInput } from '../relevanceInput';
import type { ProGame } from '../schedule/generateProGames';
import { getNfl2026GameById, NFL_2026_GAMES } from '../schedule/nflGames';
import { GENERATED_PRO_TEAM_GAMES } from '../schedule/proGames';
import { majorSportsDeepLink, type MajorEvent, type MajorEventFixture } from './majorEvent';
import { eventToNfl2026RelevanceInput, hasNfl2026Signal } from './relevance';

export const NFL_2026_ID = 'nfl_2026';
export const BASEBALL_2026_ID = 'baseball_2026';
export const BASKETBALL_2026_ID = 'basketball_2026';
export const HOCKEY_2026_ID = 'hockey_2026';

const SEASON_CAPABILITIES = {
  hasGroupStage: false,
  hasCityHub: true,
  hasTeamHub: true,
  hasMultipleMatches: true,
};

const NATIONAL_HUB = {
  shape: 'team',
  timeZone: 'America/New_York',
  market: { cityKey: 'national', displayName: 'National' },
} as const;

export const NFL_2026_MAJOR_EVENT: MajorEvent = {
  id: NFL_2026_ID,
  sport: 'american_football',
  displayName: 'Football',
  displayNameKey: 'majorSports.sports.football',
  lifecycle: {
    id: NFL_2026_ID,
    startsAt: '2026-08-27T23:00:00.000Z',
    eventEndsAt: '2027-02-15T05:00:00.000Z',
    endsAt: '2027-02-16T05:00:00.000Z',
  },
  capabilities: SEASON_CAPABILITIES,
  relevance: { eventToInput: eventToNfl2026RelevanceInput, hasSignal: hasNfl2026Signal },
  matches: {
    idPattern: /^nfl2026-[a-z0-9-]+$/,
    allMatches: () => NFL_2026_GAMES,
    getMatchById: (id) => getNfl2026GameById(id) ?? null,
  },
  teams: { allTeams: () => NFL_2026_TEAMS, getTeamByCode: (code) => getNfl2026Team(code) ?? null },
  cities: {
    allCities: () => [
      { cityKey: 'buffalo', displayName: 'Buffalo' },
      { cityKey: 'pittsburgh', displayName: 'Pittsburgh' },
      { cityKey: 'nyc-new-jersey', displayName: 'NYC Metro' },
      { cityKey: 'melbourne', displayName: 'Melbourne' },
      { cityKey: 'mexico-city', displayName: 'Ciudad de México' },
    ],
  },
  experience: {
    ...NATIONAL_HUB,
    competition: 'Pro football',
    dateLabelKey: 'majorSports.nfl.dateLabel',
    statusLabelKey: 'majorSports.nfl.statusPreseason',
    venueName: 'Pro football markets',
    officialLinks: [{ labelKey: 'majorSports.officialSchedule', url: OFFICIAL_SPORTS_LINKS.football }],
    localKeywords: ['nfl', 'football', 'watch party', 'team bar', 'tailgate'],
  },
  deepLinkBase: majorSportsDeepLink(NFL_2026_ID),
};

interface ProLeagueHub {
  id: string;
  sport: 'baseball' | 'basketball' | 'hockey';
  displayName: string;
  displayNameKey: TranslationKey;
  leagueKeys: ProLeagueKey[];
  dateLabelKey: TranslationKey;
  officialScheduleUrl: string;
  season: { startsAt: string; endsAt: string };
}

function toFixture(game: ProGame): MajorEventFixture {
  return {
    ...game,
    kind: 'team_match',
    date: game.startsAt.slice(0, 10),
    homeTeam: game.homeTeamId,
    awayTeam: game.awayTeamId,
    hostCityKey: game.cityKey,
  };
}

function createProLeagueHub(hub: ProLeagueHub): MajorEvent {
  const { id, sport, displayName, displayNameKey, leagueKeys, season } = hub;
  const proTeams = listProTeams(...leagueKeys);
  const teams = proTeams.map((team) => ({ code: team.id, label: team.label }));
  const cities = uniqueBy(proTeams, (team) => team.cityKey).map((team) => ({
    cityKey: team.cityKey,
    displayName: team.cityName,
  }));

  // Create the fixtures on first use, because the registry is loaded at startup and a season has many games.
  let fixtures: MajorEventFixture[] | undefined;
  const allMatches = () =>
    (fixtures ??= GENERATED_PRO_TEAM_GAMES.filter((game) => leagueKeys.includes(game.leagueKey)).map(
      toFixture,
    ));

  return {
    id,
    sport,
    displayName,
    displayNameKey,
    lifecycle: {
      id,
      startsAt: season.startsAt,
      eventEndsAt: season.endsAt,
      endsAt: toIso(Date.parse(season.endsAt) + DAY_MS),
    },
    capabilities: SEASON_CAPABILITIES,
    relevance: {
      eventToInput: toSportsRelevanceInput,
      hasSignal: ({ title, tags, category }) => detectEventSport({ title, tags, category }) === sport,
    },
    matches: {
      idPattern: /^[0-9a-f-]{36}$/i,
      allMatches,
      getMatchById: (matchId) => allMatches().find((fixture) => fixture.id === matchId) ?? null,
    },
    teams: {
      allTeams: () => teams,
      getTeamByCode: (code) => teams.find((team) => team.code === code) ?? null,
    },
    cities: { allCities: () => cities },
    experience: {
      ...NATIONAL_HUB,
      competition: displayName,
      dateLabelKey: hub.dateLabelKey,
      statusLabelKey: 'majorSports.status.seasonActive',
      venueName: 'Pro sports markets',
      officialLinks: [{ labelKey: 'majorSports.officialSchedule', url: hub.officialScheduleUrl }],
      localKeywords: [sport, 'watch party', 'sports bar', 'fan zone'],
    },
    deepLinkBase: majorSportsDeepLink(id),
  };
}

export const BASEBALL_2026_MAJOR_EVENT = createProLeagueHub({
  id: BASEBALL_2026_ID,
  sport: 'baseball',
  displayName: 'Baseball',
  displayNameKey: 'majorSports.sports.baseball',
  leagueKeys: ['mlb'],
  dateLabelKey: 'majorSports.baseball.dateLabel',
  officialScheduleUrl: OFFICIAL_SPORTS_LINKS.baseball,
  season: { startsAt: '2026-03-25T00:00:00.000Z', endsAt: '2026-11-08T05:00:00.000Z' },
});

export const BASKETBALL_2026_MAJOR_EVENT = createProLeagueHub({
  id: BASKETBALL_2026_ID,
  sport: 'basketball',
  displayName: 'Basketball',
  displayNameKey: 'majorSports.sports.basketball',
  leagueKeys: ['nba', 'wnba'],
  dateLabelKey: 'majorSports.basketball.dateLabel',
  officialScheduleUrl: OFFICIAL_SPORTS_LINKS.basketball,
  season: { startsAt: '2026-05-01T00:00:00.000Z', endsAt: '2027-06-30T05:00:00.000Z' },
});

export const HOCKEY_2026_MAJOR_EVENT = createProLeagueHub({
  id: HOCKEY_2026_ID,
  sport: 'hockey',
  displayName: 'Hockey',
  displayNameKey: 'majorSports.sports.hockey',
  leagueKeys: ['nhl'],
  dateLabelKey: 'majorSports.hockey.dateLabel',
  officialScheduleUrl: OFFICIAL_SPORTS_LINKS.hockey,
  season: { startsAt: '2026-09-20T00:00:00.000Z', endsAt: '2027-06-30T05:00:00.000Z' },
});
