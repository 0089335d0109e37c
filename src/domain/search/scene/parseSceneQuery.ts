import { getCurrentLanguage } from '@i18n/i18n';
import { SUPPORTED_LANGUAGES } from '@i18n/languages';

import { containsWholePhrase } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { createMemo } from '@/core/values/memory';
import { isKeyOf } from '@/core/values/read';
import { GENERATED_LOCAL_PRO_TEAMS } from '@/domain/sports/catalogs/proTeams';
import { translateTeamNames } from '@/domain/sports/catalogs/teamNicknames';
import { readTeams } from '@/domain/sports/catalogs/teamSearch';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';
import { resolveWorldCupTeam, worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import { parseCulinarySearchQuery } from '../intents/culinaryIntent';
import { parsePlaceTypeSearchIntent } from '../intents/placeTypeIntent';
import { type NamedDate, readNamedDate } from '../questions/namedDate';
import { placeOfCity, readNamedPlace } from '../questions/namedPlace';
import { JOINING, MONTHS, NEXT, WEEKDAYS } from '../questions/questionWords';
import {
  isFiller,
  type Meaning,
  readQuestion,
  extractQuerySubject,
  wordingPattern,
} from '../questions/readQuestion';
import {
  CLUB_NAMES,
  GENRES,
  PLACE_KINDS,
  type PlaceKind,
  type PlaceKindKey,
  QUALITIES,
  type Subject,
  type SubjectKey,
  SUBJECTS,
  TOPICS,
} from '../questions/subjectWords';
import { anyPhrase, normalizeSearchText } from '../searchText';
import { AMOUNT, CURRENCY, readWholeNumber, SPACED_AMOUNT } from './eventPrice';
import type {
  NamedTime,
  SceneSearchLocationMode,
  SceneSearchParsedQuery,
  SceneSearchPeriod,
  SceneSearchTimeFilter,
} from './parsedQuery';
import { detectSceneSearchPolicyBlock } from './peoplePolicy';
import { buildCategories, resolveIntent } from './sceneIntent';
import {
  ASKS_FOR_ADVICE,
  ASKS_TO_WATCH,
  NAMES_SUPPORTERS,
  NAMESAKES,
  NO_NIGHTLIFE,
  TEAM_ALIASES,
} from './sceneWords';

const NAMES_PRO_TEAM = anyPhrase([
  ...GENERATED_LOCAL_PRO_TEAMS.map(({ label }) => normalizeSearchText(label)),
  ...CLUB_NAMES,
]);
const TIME_FILTERS: SceneSearchTimeFilter[] = [
  'now',
  'tonight',
  'today',
  'tomorrow',
  'this_weekend',
  'daytime',
];
const DAYPART_KEYS = ['morning', 'afternoon', 'evening'] as const;
const PERIODS = [
  'this_week',
  'next_week',
  'next_weekend',
  'this_month',
  'next_month',
] as const satisfies readonly SceneSearchPeriod[];
const JOINS = wordingPattern(JOINING);
const WEEKDAY = wordingPattern(...Object.values(WEEKDAYS)).source;
const NEXT_WEEKDAY = new RegExp(
  `${wordingPattern(NEXT).source} ${WEEKDAY}|${WEEKDAY} ${wordingPattern(NEXT).source}`,
);
/** In Portuguese, "o" is an article. */
const JOINS_IN_SPANISH = /\b[ou]\b/;
const JOINS_TIMES = /^(?:and|or|[yeou]|et|ou)$/;
const ASKS_FOR_LESSONS = wordingPattern(TOPICS.workshop);
const UP_TO =
  '(?:under|below|less than|no more than|up to|max(?:imum)?|m[aá]ximo|menos de|hasta|at[eé]|moins de|jusqu.[aà])';
/** Matches "under 1 500", "$1,500" and " 1,500 pesos" without the currency. Captures the amount. */
const PRICES = new RegExp(
  `\\b${UP_TO} ${SPACED_AMOUNT}|\\$ ?${AMOUNT}|(?:^|[^\\d.,])${AMOUNT}(?= ?${CURRENCY})`,
  'gi',
);
/** Matches "$20", "20 $" and "R$ 20". */
const DOLLARS = /(?:\b[a-z]{1,2})?\$ ?(\d+)|(\d+) ?\$/gi;
const FOR_EACH = /\b(?:each|(?:per|por|par) person\w*|a head|cada|chacun)\b/;
const QUESTION = /\b(?:where|what|happening|going|donde|que|planes?)\b/;

/** Qualities, such as "outdoor", are vibes themselves. These are the vibes of other meanings. */
const VIBES: Partial<Record<Meaning, string>> = {
  rooftop: 'rooftop',
  watching: 'watch_party',
  art: 'arts_culture',
  culture: 'arts_culture',
  gallery: 'arts_culture',
};

export function resolveTeamLabelFromCode(code: string): string | undefined {
  return resolveWorldCupTeam(code)?.label;
}

type NationalTeams = {
  names: [name: string, code: string][];
  anyName: RegExp;
  /** Finds the start of a pairing of teams, such as "bresil contre l " in "bresil contre l argentine". */
  opponent: RegExp;
};
const rememberTeams = createMemo<NationalTeams>(SUPPORTED_LANGUAGES.length);

function listNationalTeams() {
  return rememberTeams(getCurrentLanguage(), () => {
    const names = Object.entries(TEAM_ALIASES);
    for (const { label, code } of worldCupTeamMetadata2026)
      for (const name of unique([label, localizeTeamName(label)]))
        names.push([normalizeSearchText(name), code]);
    const anyName = anyPhrase(
      names.map(([name]) => name),
      'g',
    );
    const opponent = new RegExp(
      `(${anyName.source}) (?:v|x|versus|contra|contre) (?:l[ae]?s? )?(?=${anyName.source})`,
      'g',
    );
    return { names, anyName, opponent };
  });
}

/** For example, "Mexico" means the country in "tacos in Mexico", but the team in "Mexico vs Brazil". */
function extractTeams(text: string): string[] {
  const isPairing = containsWholePhrase(text, 'vs');
  if (!isPairing && !NAMES_SUPPORTERS.test(text) && !ASKS_TO_WATCH.test(text)) return [];
  const named = listNationalTeams().names.filter(([name]) => containsWholePhrase(text, name));
  if (isPairing) named.sort(([a], [b]) => text.indexOf(a) - text.indexOf(b));
  return unique(named.map(([, code]) => code));
}

function extractVibes(meanings: readonly Meaning[], text: string): string[] {
  const vibes = meanings.flatMap((meaning) => VIBES[meaning] ?? (isKeyOf(QUALITIES, meaning) ? meaning : []));
  if (/coffee|espresso|cafe/.test(text)) vibes.push('coffee_social');
  if (/verified|trusted|proof|pulse active|live now/.test(text))
    vibes.push(text.includes('live') ? 'live_now' : 'verified');
  if (text.includes('live music')) vibes.push('live_music');
  return unique(vibes);
}

/**
 * Splits what the query asks for into subjects, which an event must match, and wishes, which only rank events. For
 * example, "concert" is only a wish in "jazz concert", but the subject if it is the only word.
 */
function selectSubjects(
  meanings: readonly Meaning[],
  text: string,
  hasUnknown: boolean,
): Pick<SceneSearchParsedQuery, 'subjects' | 'wishes'> {
  const subjects = meanings.filter((meaning) => isKeyOf(SUBJECTS, meaning));
  const rowOf = (key: SubjectKey): Subject => SUBJECTS[key];
  const isTopic = (meaning: Meaning) =>
    isKeyOf(GENRES, meaning) ||
    isKeyOf(PLACE_KINDS, meaning) ||
    (isKeyOf(SUBJECTS, meaning) && !isKeyOf(QUALITIES, meaning) && !rowOf(meaning).isBroad);
  const hasTopic = meanings.some(isTopic);
  const isWish = (key: SubjectKey) =>
    rowOf(key).isWish === true ||
    (hasTopic && rowOf(key).isBroad === true) ||
    // Beside an unknown name, "show" may mean any kind of event.
    (hasUnknown && key === 'shows');
  // A phrase such as "clase de cocteleria" only gives the subject "cocktails". So check the text for a word such as
  // "clase".
  const lessons: SubjectKey[] = hasTopic && ASKS_FOR_LESSONS.test(text) ? ['workshop'] : [];
  return {
    subjects: subjects.filter((key) => !isWish(key)),
    wishes: unique([...subjects.filter(isWish), ...lessons]),
  };
}

function asksForEither(
  text: string,
  { subjects }: { subjects: readonly SubjectKey[] },
  genres: readonly string[],
) {
  const isJoined = JOINS.test(text) || (getCurrentLanguage() === 'es' && JOINS_IN_SPANISH.test(text));
  return isJoined && subjects.length + genres.length > 1 && !subjects.some((key) => isKeyOf(QUALITIES, key));
}

function findSchools(text: string, genres: readonly string[]): PlaceKindKey[] {
  if (!ASKS_FOR_LESSONS.test(text)) return [];
  return Object.keys(PLACE_KINDS).filter((kind) => {
    const { teaches }: Partial<PlaceKind> = isKeyOf(PLACE_KINDS, kind) ? PLACE_KINDS[kind] : {};
    return genres.some((genre) => teaches?.includes(genre));
  }) as PlaceKindKey[];
}

/** A bar for watching a game is a sports bar. A query for just something late at night means bars and clubs. */
function implyPlaces(meanings: readonly Meaning[], namesTeam: boolean): Meaning[] {
  const isForGame = namesTeam || meanings.includes('watching');
  if (isForGame) return meanings.map((meaning) => (meaning === 'bar' ? 'sports_bar' : meaning));
  const asksForMore = meanings.some(
    (meaning) =>
      isKeyOf(PLACE_KINDS, meaning) ||
      isKeyOf(GENRES, meaning) ||
      (isKeyOf(SUBJECTS, meaning) && !isKeyOf(QUALITIES, meaning)),
  );
  return meanings.includes('late_night') && !asksForMore ? [...meanings, 'bar', 'club'] : [...meanings];
}

/** Reads the highest price for one person. For example, "dinner for two under $60" means $30 each. */
function readPriceLimit(phrases: ReturnType<typeof readQuestion>): { maxPrice?: number } {
  const numberIn = (meaning: Meaning) => {
    const phrase = phrases.find((each) => each.meaning === meaning && /\d/.test(each.text));
    return phrase && Number(/\d+/.exec(phrase.text)?.[0]);
  };
  const price = numberIn('cheap');
  if (!price) return {};
  const isForEach = phrases.some(({ text }) => FOR_EACH.test(text));
  const isForSeveral = phrases.some(({ meaning }) => meaning === 'party_size');
  return { maxPrice: price / (isForSeveral && !isForEach ? (numberIn('party_size') ?? 2) : 1) };
}

/**
 * Reads alternative times, such as "tonight or tomorrow". Without a word such as "or", they are parts of one time, as
 * in "today, Friday".
 */
function readEitherTime(phrases: ReturnType<typeof readQuestion>): readonly NamedTime[] | undefined {
  const times = phrases.flatMap(({ meaning }, at) => {
    const weekday = Object.keys(WEEKDAYS).findIndex((day) => day === meaning);
    const timeFilter = TIME_FILTERS.find((filter) => filter === meaning) ?? 'none';
    const period = PERIODS.find((key) => key === meaning);
    const named: NamedTime = { timeFilter, ...(weekday >= 0 && { weekday }), ...(period && { period }) };
    return weekday < 0 && timeFilter === 'none' && !period ? [] : [{ at, named }];
  });
  const areJoined = (first?: { at: number }, second?: { at: number }) => {
    const between = first && second ? phrases.slice(first.at + 1, second.at) : [];
    return (
      between.every(({ meaning }) => isFiller(meaning)) && between.some(({ text }) => JOINS_TIMES.test(text))
    );
  };
  const either = times.filter(
    (time, index) => areJoined(times[index - 1], time) || areJoined(time, times[index + 1]),
  );
  return either.length > 0 ? either.map(({ named }) => named) : undefined;
}

function resolveDate(meanings: readonly Meaning[]): NamedDate | null {
  if (meanings.includes('new_years_eve')) return { month: 12, day: 31 };
  if (meanings.includes('new_years_day')) return { month: 1, day: 1 };
  const month = Object.keys(MONTHS).findIndex((name) => meanings.some((meaning) => meaning === name)) + 1;
  return month > 0 ? { month } : null;
}

function resolveLocationMode(meanings: readonly Meaning[], namesCity: boolean): SceneSearchLocationMode {
  if (meanings.includes('near_me')) return 'near_me';
  if (namesCity) return 'explicit_city';
  return meanings.includes('everywhere') ? 'global' : 'active_city';
}

function confidenceOf(parsed: SceneSearchParsedQuery): number {
  const evidence: [holds: boolean | undefined, worth: number][] = [
    [ASKS_TO_WATCH.test(parsed.normalizedQuery), 0.15],
    [parsed.teamKeys.length > 0, 0.25],
    [parsed.genres.length > 0, 0.2],
    [parsed.intent !== 'general', 0.2],
    [parsed.locationMode === 'near_me' || parsed.locationMode === 'explicit_city', 0.1],
    [parsed.areaKey !== undefined, 0.2],
    [parsed.vibes.length > 0, 0.1],
    [QUESTION.test(parsed.normalizedQuery), 0.1],
    [parsed.recommendationLanguage, 0.15],
  ];
  return Math.min(
    1,
    evidence.reduce(
      (sum, [holds, worth]) => (holds ? sum + worth : sum),
      parsed.timeFilter === 'none' ? 0.25 : 0.45,
    ),
  );
}

const rememberParsed = createMemo<SceneSearchParsedQuery>(300);

/** Writes "$1,500.50" as "$1500". Otherwise, normalizing would split it into several numbers. */
export const writeWholePrices = (query: string) =>
  query.replace(PRICES, (price: string, ...[first, second, third]: (string | undefined)[]) =>
    price.replace(/\d.*/s, String(readWholeNumber(first ?? second ?? third ?? ''))),
  );

function parse(query: string): SceneSearchParsedQuery {
  // Replace "+" and "$" by words, because normalizing removes these characters.
  const rawQuery = writeWholePrices(query)
    .trim()
    .replace(/(\d)\+/g, '$1 plus')
    .replace(DOLLARS, '$1$2 dollars');
  const text = normalizeSearchText(rawQuery);
  if (!text) {
    return {
      normalizedQuery: '',
      intent: 'general',
      timeFilter: 'none',
      teamKeys: [],
      genres: [],
      vibes: [],
      subjects: [],
      wishes: [],
      placeKinds: [],
      categories: [],
      locationMode: 'active_city',
      confidence: 0,
      residualText: '',
    };
  }

  const { place: named, others: unplaced } = readNamedPlace(rawQuery);
  // If the query names a professional team, such as the "Brooklyn Nets", search the whole metro area. The team has fans
  // all over it.
  const namesProTeam = NAMES_PRO_TEAM.test(text);
  const place = namesProTeam && named?.metroKey ? placeOfCity(named.metroKey) : named;
  const { date, others: undated } = readNamedDate(namesProTeam ? text : unplaced);
  const others = undated.replace(listNationalTeams().opponent, '$1 vs ');
  const positive = normalizeSearchText(others.replace(NO_NIGHTLIFE, ' '));
  const excludesNightlife = positive !== others;
  const policyBlocked = detectSceneSearchPolicyBlock(rawQuery, text);
  // Leave out names such as "New Mexico", which don't mean a national team.
  const teamKeys = policyBlocked ? [] : extractTeams(others.replace(NAMESAKES, ' '));
  const phrases = readQuestion(
    normalizeSearchText(teamKeys.length > 0 ? positive.replace(listNationalTeams().anyName, ' ') : positive),
  );
  const unknown = translateTeamNames(
    phrases.flatMap(({ text: words, meaning }) => (meaning ? [] : words)).join(' '),
  );
  const namesTeam = readTeams(unknown).length > 0;
  const said = unique(phrases.flatMap(({ meaning }) => meaning ?? []));
  const meanings = implyPlaces(
    // In French, "soirée" means both "party" and "evening". Beside a word such as "quiet", it means "evening".
    said.includes('low_key') ? said.filter((meaning) => meaning !== 'party') : said,
    namesTeam || teamKeys.length > 0,
  );
  // A phrase such as "jazz bar" is read as a kind of place. Read its words again to find the genre.
  const wordsOfPlaces = phrases.flatMap(({ text: words, meaning }) =>
    meaning && isKeyOf(PLACE_KINDS, meaning) ? words.split(' ') : [],
  );
  const genres = unique([
    ...meanings,
    ...wordsOfPlaces.flatMap((word) => readQuestion(word)).flatMap(({ meaning }) => meaning ?? []),
  ]).filter((meaning) => isKeyOf(GENRES, meaning));
  const placeKinds = meanings.filter((meaning) => isKeyOf(PLACE_KINDS, meaning));
  const schools = findSchools(positive, genres);
  const wanted = selectSubjects(meanings, positive, unknown !== '');
  const vibes = extractVibes(meanings, positive);
  const locationMode = resolveLocationMode(meanings, place !== null);
  const weekday = Object.keys(WEEKDAYS).findIndex((day) => meanings.some((meaning) => meaning === day));
  // New Year's Eve usually means an evening out.
  const isNewYearsEve =
    meanings.includes('new_years_eve') && wanted.subjects.length + placeKinds.length === 0;
  const namesDay =
    weekday >= 0 ||
    date?.day !== undefined ||
    isNewYearsEve ||
    meanings.includes('tomorrow') ||
    meanings.includes('this_weekend');
  const namedPart = namesDay ? DAYPART_KEYS.find((key) => meanings.includes(key)) : undefined;
  const daypart = namedPart ?? (isNewYearsEve ? 'evening' : undefined);
  const eitherTime = readEitherTime(phrases);
  // In "Friday or next week", the period is a time of its own.
  const period = eitherTime?.some((time) => time.period)
    ? undefined
    : (PERIODS.find((key) => meanings.includes(key)) ??
      (NEXT_WEEKDAY.test(positive) ? 'after_tomorrow' : undefined));

  const subject = extractQuerySubject(positive);
  const culinary = parseCulinarySearchQuery(subject);
  const placeType = parsePlaceTypeSearchIntent(subject);

  let intent = resolveIntent(
    meanings,
    positive,
    teamKeys.length > 0,
    placeType !== null || culinary?.festival === false,
  );
  if (policyBlocked) intent = 'general';
  else if (excludesNightlife && intent === 'general') intent = 'event_search';

  // If all words are fillers, search for them as text. They may be a name, such as "The Who".
  const saysNothing = !unknown && !place && !date && teamKeys.length === 0 && meanings.every(isFiller);
  const parsed: SceneSearchParsedQuery = {
    normalizedQuery: text,
    intent,
    timeFilter:
      (!eitherTime && TIME_FILTERS.find((filter) => meanings.some((meaning) => meaning === filter))) ||
      'none',
    teamKeys,
    genres,
    vibes,
    ...wanted,
    ...(isNewYearsEve && { wishes: unique([...wanted.wishes, 'going_out' as const]) }),
    ...(asksForEither(positive, wanted, genres) && { anySubject: true }),
    placeKinds,
    categories: buildCategories(intent, meanings),
    locationMode,
    confidence: 0,
    residualText: saysNothing ? positive : unknown,
    vibeIntent: vibes,
    trustIntent: vibes.filter((vibe) => vibe === 'verified' || vibe === 'live_now'),
    recommendationLanguage: ASKS_FOR_ADVICE.test(text),
    ...(locationMode === 'near_me' && { fallbackStrategy: 'nearby_areas' }),
    ...place,
    ...(excludesNightlife && { excludeNightlife: true, positiveQuery: positive }),
    ...(culinary && { culinary }),
    ...(placeType && { placeType }),
    ...(schools.length > 0 && { schools }),
    ...(eitherTime ? { eitherTime } : weekday >= 0 && { weekday }),
    ...(period && { period }),
    ...(date ?? resolveDate(meanings)),
    ...(daypart && { daypart }),
    ...readPriceLimit(phrases),
    ...(namesTeam && { residualIsTeam: true as const }),
    ...(policyBlocked && { policyBlocked }),
  };
  return { ...parsed, confidence: confidenceOf(parsed) };
}

/** The language is part of the cache key, since cities and teams are also found by their names in it. */
export const parseSceneSearchQuery = (query: string) =>
  rememberParsed(`${getCurrentLanguage()}:${query}`, () => parse(query));
