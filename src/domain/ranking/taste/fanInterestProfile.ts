/*
 * Turns declared taste and team choices into the profile that fan matching scores against.
 * resolveFanPassportInterestProfile settles the taste and the teams first, then the infer
 * functions propose league, intent, vibe and neighborhood ids, and fromCatalog swaps the first
 * three kinds for labelled entries. The functions share no mutable state; they work on the
 * DeclaredTaste and the raw World Cup record of the profile. The tables near the top hold the
 * implications, while conditions that depend on settings stay in the infer functions.
 */
import { containsAny } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { resolveSemanticConceptFromId, type SemanticConcept } from '@/domain/events/categories/taxonomy';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';
import type { NamedTeam } from '@/domain/sports/catalogs/proTeams';
import {
  type FanPassportRankingInput,
  resolveProfileTeamPreferences,
  type TeamPreferenceSource,
} from '@/domain/sports/preferences/resolveTeamPreferences';
import type { ProfileWorldCupTeams } from '@/domain/sports/preferences/teamPreference';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';

import {
  type Categorised,
  type DeclaredTaste,
  hasDeclaredTaste,
  type Labelled,
  resolveDeclaredTaste,
  type TasteSources,
} from './declaredTaste';
import {
  FAN_PASSPORT_FAN_INTENT_CATALOG,
  FAN_PASSPORT_LEAGUE_CATALOG,
  FAN_PASSPORT_VENUE_VIBE_CATALOG,
  type FanPassportCatalogEntry,
} from './fanCatalogs';

export interface FanPassportInterestProfile extends DeclaredTaste {
  source: TeamPreferenceSource;
  ranking: FanPassportRankingInput;
  primaryNationalTeam?: NamedTeam;
  followedNationalTeams: NamedTeam[];
  primaryClubTeam?: NamedTeam;
  followedClubTeams: NamedTeam[];
  /**
   * Inferred by the rules below and not picked directly by the member, as are eventIntents and
   * venueVibes.
   */
  favoriteLeagues: Labelled[];
  eventIntents: Labelled[];
  venueVibes: Labelled[];
  supporterGroups: Labelled[];
  hostCityKey?: string;
  hostCityName?: string;
  neighborhoods: string[];
  /**
   * True if any team code, declared list or inferred entry exists; a host city or neighborhoods
   * alone leave it false.
   */
  hasInterestSignals: boolean;
}

type Implications = Readonly<Record<string, readonly string[]>>;

/**
 * Searched for in the lower-cased tribe name, so words here must be in lower case too.
 */
const SUPPORTER_WORDS = [
  'fan',
  'supporters',
  'soccer',
  'football',
  'barcelona',
  'madrid',
  'premier league',
  'la liga',
  'champions league',
  'world cup',
];
/**
 * Keys must equal the league text that getClubTeamByCode returns, including case. A club in 'Serie
 * A' yields 'serie_a' and 'champions_league', and a league with no key yields nothing.
 */
const LEAGUES_BY_CLUB_LEAGUE: Implications = {
  'La Liga': ['la_liga', 'champions_league'],
  'Premier League': ['premier_league', 'champions_league'],
  Bundesliga: ['bundesliga', 'champions_league'],
  'Ligue 1': ['ligue_1', 'champions_league'],
  'Serie A': ['serie_a', 'champions_league'],
  'Liga MX': ['liga_mx', 'concacaf'],
  MLS: ['mls', 'concacaf'],
};
/**
 * Read from nation to tournament: inferLeagues returns each key whose list holds the primary
 * nation, so 'MX' gives 'concacaf'. The codes must be in the form canonicalNationalTeamCode
 * returns.
 */
const NATIONS_BY_TOURNAMENT: Implications = {
  copa_america: ['BR', 'AR'],
  euros: ['ES', 'FR', 'DE', 'GB-ENG', 'IT', 'PT', 'NL'],
  concacaf: ['US', 'MX'],
};
const LEAGUES_BY_TRIBE_WORD: Implications = {
  'la liga': ['la_liga'],
  'premier league': ['premier_league'],
  'champions league': ['champions_league'],
  'world cup': ['world_cup'],
};
const INTENTS_BY_INTEREST: Implications = {
  nightlife: ['nightlife'],
  food_drink: ['food_drink_specials'],
  music: ['live_music'],
  family: ['family_friendly'],
};
const INTENTS_BY_TRIBE_WORD: Implications = {
  rooftop: ['nightlife'],
  reggaeton: ['live_music'],
  music: ['live_music'],
  brunch: ['food_drink_specials'],
};
const INTENT_BY_CONCEPT: Partial<Record<SemanticConcept, string>> = {
  nightlife: 'nightlife',
  live_music: 'live_music',
  family_friendly: 'family_friendly',
  sports: 'team_bars',
  food_drinks: 'food_drink_specials',
  watch_parties: 'watch_parties',
};
const VIBES_BY_INTEREST: Implications = {
  nightlife: ['club'],
  food_drink: ['restaurant'],
  family: ['casual_local'],
};
const LOCAL_CULTURE_IDS = new Set(['culture-nyc-local', 'culture-jersey-local']);

/**
 * Built for spreading into a list: a false or undefined condition adds nothing, so a set of rules
 * can stay one expression.
 */
const when = (condition: boolean | undefined, ...ids: string[]) => (condition ? ids : []);
const nameHas = ({ label }: Labelled, word: string) => label.toLowerCase().includes(word);
const isSportsInterest = ({ id, category }: Categorised) => id === 'sports' || category === 'sports';
const toTeam = ({ code, label }: NamedTeam): NamedTeam => ({ code, label });

/**
 * Every word found in the name counts, so with INTENTS_BY_TRIBE_WORD a tribe called 'Rooftop
 * Brunch' gives 'nightlife' and 'food_drink_specials'.
 */
function impliedByName(tribe: Labelled, implications: Implications): string[] {
  return Object.entries(implications).flatMap(([word, ids]) => when(nameHas(tribe, word), ...ids));
}

/**
 * Several rules may propose the same id, so duplicates go before the lookup; otherwise each repeat
 * would add another entry. An id missing from the catalog is dropped silently.
 */
function fromCatalog(ids: readonly string[], catalog: readonly FanPassportCatalogEntry[]): Labelled[] {
  return unique(ids).flatMap((id) =>
    catalog.filter((entry) => entry.id === id).map(({ label }) => ({ id, label })),
  );
}

export function isSupporterTribe({ label, category }: Categorised): boolean {
  return category === 'sports' || containsAny(label.toLowerCase(), SUPPORTER_WORDS);
}

/**
 * Empty or undefined codes don't count, and one filled code of any kind is enough.
 */
export function fanPassportRankingHasTeamPreferences(ranking: FanPassportRankingInput): boolean {
  return [
    ranking.primaryNationalTeamCode,
    ...ranking.followedNationalTeamCodes,
    ranking.primaryClubTeamCode,
    ...ranking.followedClubTeamCodes,
  ].some(Boolean);
}

/**
 * Reads the raw record, not the resolved ranking codes, and is also false when there is no record.
 */
function hasTeams(record: ProfileWorldCupTeams | undefined): boolean {
  return Boolean(
    record?.primaryTeam?.code ||
    record?.followedTeams.length ||
    record?.primaryClubTeam?.code ||
    record?.clubTeams?.length,
  );
}

function inferLeagues(
  taste: DeclaredTaste,
  clubs: readonly NamedTeam[],
  record?: ProfileWorldCupTeams,
): string[] {
  // Only the primary nation implies a tournament; followed nations don't.
  const nation = canonicalNationalTeamCode(record?.primaryTeam?.code);
  return [
    ...when(record?.modeEnabled, 'world_cup'),
    ...clubs.flatMap(({ code }) => LEAGUES_BY_CLUB_LEAGUE[getClubTeamByCode(code)?.league ?? ''] ?? []),
    ...Object.entries(NATIONS_BY_TOURNAMENT).flatMap(([id, nations]) => when(nations.includes(nation), id)),
    ...taste.tribes.flatMap((tribe) => impliedByName(tribe, LEAGUES_BY_TRIBE_WORD)),
    ...when(taste.interestClusters.some(isSportsInterest), 'world_cup'),
  ];
}

function intentsOfTribe(tribe: Categorised): string[] {
  // The label stands in only when the id is empty. If no concept is found, or it has no intent,
  // only the name and supporter rules contribute.
  const concept = resolveSemanticConceptFromId(tribe.id || tribe.label);
  const byConcept = concept && INTENT_BY_CONCEPT[concept];
  return [
    ...(byConcept ? [byConcept] : []),
    ...impliedByName(tribe, INTENTS_BY_TRIBE_WORD),
    ...when(isSupporterTribe(tribe), 'supporter_groups', 'team_bars'),
  ];
}

function inferIntents(taste: DeclaredTaste, record?: ProfileWorldCupTeams): string[] {
  // The three viewing preferences count only with World Cup mode on and at least one team chosen;
  // otherwise watching is undefined and each check on it adds nothing. The 'fan_zone' rule in
  // inferVibes asks for the mode but not for a team.
  const watching = record?.modeEnabled && hasTeams(record) ? record.preferences : undefined;
  return [
    ...when(watching?.showWatchPartiesNearMe, 'watch_parties'),
    ...when(watching?.showFanZonesAndPublicViews, 'big_screen', 'outdoor_viewing'),
    ...when(watching?.countrySupporterScenes, 'fan_meetups', 'supporter_groups'),
    ...taste.interestClusters.flatMap((interest) => [
      ...when(isSportsInterest(interest), 'watch_parties', 'team_bars'),
      ...(INTENTS_BY_INTEREST[interest.category ?? ''] ?? []),
    ]),
    ...taste.tribes.flatMap(intentsOfTribe),
    ...when(
      taste.cultures.some(({ id }) => id === 'culture-latam'),
      'latino_crowd',
    ),
    ...when(
      taste.languages.some(({ code }) => code === 'es'),
      'spanish_speaking_crowd',
    ),
  ];
}

function inferVibes(taste: DeclaredTaste, record?: ProfileWorldCupTeams): string[] {
  // The first rule ignores World Cup mode, so any chosen team suggests a sports bar.
  return [
    ...when(hasTeams(record), 'sports_bar'),
    ...when(record?.modeEnabled && record.preferences.showFanZonesAndPublicViews, 'fan_zone'),
    ...taste.tribes.flatMap((tribe) => [
      ...when(nameHas(tribe, 'rooftop'), 'rooftop'),
      ...when(isSupporterTribe(tribe), 'sports_bar'),
      ...when(nameHas(tribe, 'brunch'), 'restaurant'),
      ...when(nameHas(tribe, 'reggaeton') || tribe.category === 'nightlife', 'club'),
    ]),
    ...taste.interestClusters.flatMap(({ category = '' }) => VIBES_BY_INTEREST[category] ?? []),
  ];
}

function inferNeighborhoods({ cityName, cultures }: DeclaredTaste): string[] {
  const city = cityName?.toLowerCase() ?? '';
  // Splits a combined city name into its parts: 'Jersey City, NJ' becomes 'jersey city' and 'nj'.
  // These are used only for members with a local culture, and unique removes those the Jersey list
  // already supplied.
  const ownAreas = city
    .split(/[/,·–-]/)
    .map((area) => area.trim())
    .filter(Boolean);
  return unique([
    ...when(
      containsAny(city, ['new york', 'nyc']),
      'nyc',
      'new york',
      'manhattan',
      'brooklyn',
      'queens',
      'bronx',
    ),
    ...when(containsAny(city, ['jersey', 'newark']), 'newark', 'hoboken', 'jersey city', 'nj', 'new jersey'),
    ...when(
      cultures.some(({ id }) => LOCAL_CULTURE_IDS.has(id)),
      ...ownAreas,
    ),
  ]);
}

export function resolveFanPassportInterestProfile(sources: TasteSources): FanPassportInterestProfile {
  const taste = resolveDeclaredTaste(sources);
  const teams = resolveProfileTeamPreferences(sources);
  const record = sources.profile?.worldCupTeams;
  const favoriteLeagues = fromCatalog(
    inferLeagues(taste, teams.clubTeams, record),
    FAN_PASSPORT_LEAGUE_CATALOG,
  );
  const eventIntents = fromCatalog(inferIntents(taste, record), FAN_PASSPORT_FAN_INTENT_CATALOG);
  const venueVibes = fromCatalog(inferVibes(taste, record), FAN_PASSPORT_VENUE_VIBE_CATALOG);

  // Each call builds a new object. ruleListsOf in fanMatching.ts caches by object, so keeping one
  // profile for a whole feed avoids building the rules again.
  return {
    ...taste,
    source: teams.source,
    ranking: teams.rankingInput,
    primaryNationalTeam: teams.primaryTeam && toTeam(teams.primaryTeam),
    followedNationalTeams: teams.followedTeams.map(toTeam),
    primaryClubTeam: teams.primaryClubTeam && toTeam(teams.primaryClubTeam),
    followedClubTeams: teams.followedClubTeams.map(toTeam),
    favoriteLeagues,
    eventIntents,
    venueVibes,
    supporterGroups: taste.tribes.filter(isSupporterTribe).map(({ id, label }) => ({ id, label })),
    hostCityKey: record?.hostCityKey,
    hostCityName: record?.hostCityName,
    neighborhoods: inferNeighborhoods(taste),
    hasInterestSignals:
      fanPassportRankingHasTeamPreferences(teams.rankingInput) ||
      hasDeclaredTaste(taste) ||
      favoriteLeagues.length + eventIntents.length + venueVibes.length > 0,
  };
}
