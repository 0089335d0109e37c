import { parseInstant } from '@/core/time/instants';
import { getZonedParts } from '@/core/time/zones';
import { sumBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import { getSearchableEventSubtype } from '@/domain/events/categories/eventSubtypes';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { MARKET_AREAS } from '@/domain/geography/markets/marketTables';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';

import { searchableTags } from '../eventSearch';
import { wordingPattern } from '../questions/readQuestion';
import {
  GENRES,
  PLACE_KINDS,
  type PlaceKind,
  type PlaceKindKey,
  QUALITIES,
  type Subject,
  type SubjectKey,
  SUBJECTS,
} from '../questions/subjectWords';
import { anyPhrase, joinSearchText, normalizeSearchText } from '../searchText';
import { scoreCheapness } from './eventPrice';
import type { SceneSearchParsedQuery } from './parsedQuery';

// How certain it is that an event has a subject. It depends on where the subject is found: in the category or title, in
// the tags, or only in the description.
const SURE = 1;
const TAGGED = 0.8;
const MENTIONED = 0.3;

const NIGHT_ENDS_AT_HOUR = 5;

const SPORT = /\b(?:soccer|football|basketball|baseball|hockey|tennis)\b/;
const LEAGUE = /\b(?:nfl|nba|mlb|nhl)\b/;
const PARTY = /\b(?:party|parties|fiestas?|rave|afterparty|perreo)\b/;
const CLUB_NIGHT = /\b(?:discoteca|nightclub|club night|dj set)\b/;
const VERSUS = /\b(?:vs?|versus)\b/;
const DECIDER = /\b(?:opening night|final|playoffs?|championship)\b/;
const PERFORMANCE = /\b(?:musica?|concerts?|conciertos?|live band|dj set|performance|recital)\b/;

const GENRE_PATTERNS: Readonly<Record<string, RegExp>> = {
  reggaeton: /\b(?:reggaeton|perreo|urbano)\b/,
  latin: /\b(?:latin[oa]?|salsa|bachata|cumbia|dembow|merengue|reggaeton)\b/,
  hip_hop: /\b(?:hip ?hop|rap)\b/,
  punk: /\b(?:punk|hardcore|ska)\b/,
  edm: /\b(?:edm|electronic|techno|house)\b/,
};
/** Genres that are only looked for in titles and tags. In a description, "salsa" can also be a dip. */
const DANCE_GENRES = new Set(['salsa', 'bachata', 'cumbia', 'dembow', 'merengue']);

const hasAny = (text: string, ...patterns: RegExp[]) => patterns.some((pattern) => pattern.test(text));

/**
 * Names of districts, which are removed from titles. Otherwise, "Yoga in Kensington Market" would count as a market.
 */
const DISTRICTS = anyPhrase(
  MARKET_AREAS.map(({ displayName }) => normalizeSearchText(displayName)),
  'g',
);

const textsOf = memoizeByObject((event: DiscoveryEvent) => {
  const { title, description, featureTags = [], vibeTags = [] } = event;
  return {
    title: normalizeSearchText(title).replace(DISTRICTS, ' '),
    tags: joinSearchText(
      ...searchableTags(event),
      ...featureTags,
      ...vibeTags,
      getSearchableEventSubtype(event),
    ),
    description: normalizeSearchText(description),
  };
});

export function eventHasSportingIdentity(event: DiscoveryEvent): boolean {
  if (getCanonicalEventCategory(event) === 'fitness') return false;
  if (event.category === 'sports' || event.category === 'watch_party') return true;

  const title = normalizeSearchText(event.title);
  const isParty = event.category === 'nightlife' && PARTY.test(title);
  if (
    !isParty &&
    hasAny(joinSearchText(...searchableTags(event)), SPORT, LEAGUE, /\b(?:sports?|matchday|watch party)\b/)
  )
    return true;
  return hasAny(title, SPORT, LEAGUE, /\b(?:game|match)\b/) || (VERSUS.test(title) && DECIDER.test(title));
}

const musicTextsOf = memoizeByObject((event: DiscoveryEvent) => {
  const { title, description, tags, featureTags = [], sceneTags = [], vibeTags = [] } = event;
  const all = joinSearchText(title, description, ...searchableTags(event));
  return {
    all,
    named: joinSearchText(title, ...tags, ...featureTags, ...sceneTags, ...vibeTags),
    isSport: eventHasSportingIdentity(event),
    isPerformance: event.category === 'music' || PERFORMANCE.test(all),
  };
});

export function eventMatchesMusicIntent(
  event: DiscoveryEvent,
  { genres }: Pick<SceneSearchParsedQuery, 'genres'>,
): boolean {
  const { all, named, isSport, isPerformance } = musicTextsOf(event);
  const isShowOrParty = isPerformance || event.category === 'nightlife';
  // Many hosts leave the category at "General event", which counts as a community event. So a community event fits too if
  // its title or tags name the genre.
  const isMusic = genres.length > 0 ? isShowOrParty || event.category === 'community' : isPerformance;
  if (isSport || !isMusic) return false;
  const hasGenre = (genre: string) => {
    const text = isShowOrParty && !DANCE_GENRES.has(genre) ? all : named;
    return GENRE_PATTERNS[genre]?.test(text) || mentionsSubject(text, genre);
  };
  return genres.length === 0 || genres.some(hasGenre);
}

function isSportsEvent(event: DiscoveryEvent): boolean {
  if (getCanonicalEventCategory(event) === 'fitness') return false;
  return (
    event.category === 'sports' ||
    hasAny(joinSearchText(...searchableTags(event)), SPORT, LEAGUE, /\b(?:sports?|deportes|sporting)\b/) ||
    hasAny(
      normalizeSearchText(event.title),
      SPORT,
      /\b(?:tournament|championship|match|game|sporting event)\b/,
    )
  );
}

function isNightOut(event: DiscoveryEvent): boolean {
  if (eventHasSportingIdentity(event)) return false;
  return (
    event.category === 'nightlife' ||
    hasAny(joinSearchText(event.title, ...searchableTags(event)), PARTY, CLUB_NIGHT)
  );
}

const isOnLate = memoizeByObject(({ startTime, endTime, cityKey }: DiscoveryEvent): boolean => {
  const zone = resolveDiscoveryCityTimezone(cityKey);
  return [startTime, endTime].some((time) => {
    const instant = parseInstant(time);
    return instant !== null && getZonedParts(instant, zone).hour < NIGHT_ENDS_AT_HOUR;
  });
});

/** Subjects that need a test of their own, since words alone don't identify them. */
const OWN_TESTS: Partial<Record<SubjectKey | 'watching', (event: DiscoveryEvent) => number | boolean>> = {
  music: (event) => eventMatchesMusicIntent(event, { genres: [] }),
  // Outside nightlife, "party" counts less, since it is also used for a block party.
  party: (event) => (event.category === 'nightlife' ? SURE : Number(isNightOut(event)) * MENTIONED),
  sports: isSportsEvent,
  watching: isWatchPartyEvent,
  indoor: (event) => scoreSubject(event, 'outdoor') === 0,
  cheap: scoreCheapness,
  shows: (event) =>
    eventMatchesMusicIntent(event, { genres: [] }) ||
    Math.max(scoreSubject(event, 'comedy'), scorePlaceKind(event, 'theater')),
  taking_part: (event) => isSportsEvent(event) && !isWatchPartyEvent(event),
  late_night: isOnLate,
};
const PATTERNS = new Map(
  Object.entries({ ...SUBJECTS, ...GENRES, ...PLACE_KINDS }).map(([key, wording]) => [
    key,
    wordingPattern(wording),
  ]),
);

function scoreSubject(event: DiscoveryEvent, key: string): number {
  const own = isKeyOf(OWN_TESTS, key) && OWN_TESTS[key];
  if (own) return Number(own(event));
  const subject: Partial<Subject> = isKeyOf(SUBJECTS, key) ? SUBJECTS[key] : {};
  const categories = [getCanonicalEventCategory(event), event.category];
  if (subject.categories?.some((category) => categories.includes(category))) return SURE;

  const pattern = PATTERNS.get(key);
  const { title, tags, description } = textsOf(event);
  if (!pattern) return 0;
  // Don't look for wishes in the title. For example, a band may be called "Quiet".
  if (!subject.isWish && pattern.test(title)) return SURE;
  if (pattern.test(tags)) return TAGGED;
  // Don't look for broad subjects, qualities, kinds of place or dances in the description. Many descriptions mention
  // music, food or children in passing.
  const isMention =
    !subject.isBroad && !isKeyOf(QUALITIES, key) && !isKeyOf(PLACE_KINDS, key) && !DANCE_GENRES.has(key);
  return isMention && pattern.test(description) ? MENTIONED : 0;
}

/** Expects normalized text. */
export function mentionsSubject(text: string, key: string): boolean {
  return PATTERNS.get(key)?.test(text) === true;
}

/**
 * Rates how well an event fits a kind of place. Some kinds have a usual subject, such as parties for clubs. For these,
 * only the subject counts, because the word "club" would also find a supper club. Other kinds are looked for in the
 * event and in the venue's name.
 */
function scorePlaceKind(event: DiscoveryEvent, kind: PlaceKindKey, asksForMusic = false): number {
  const { about }: PlaceKind = PLACE_KINDS[kind];
  if (about) {
    // For "a bar with live music", a concert fits as well as a party.
    const fitsMusic = about === 'party' && asksForMusic ? scoreSubject(event, 'music') : 0;
    return Math.max(scoreSubject(event, about), fitsMusic) * TAGGED;
  }
  return Math.max(
    scoreSubject(event, kind),
    mentionsSubject(normalizeSearchText(event.venue.name), kind) ? TAGGED : 0,
  );
}

/** For "something chill", any event matches, but a jazz trio ranks higher. */
export function scoreWishes(event: DiscoveryEvent, { wishes }: { wishes: readonly string[] }): number {
  return sumBy(wishes, (key) => scoreSubject(event, key));
}

export function scoreBestSubject(
  event: DiscoveryEvent,
  { subjects, genres }: Pick<SceneSearchParsedQuery, 'subjects' | 'genres'>,
  weights?: ReadonlyMap<string, number>,
): number {
  const fits = [...subjects, ...genres].map((key) => {
    const fit = scoreSubject(event, key);
    return fit >= TAGGED ? fit * (weights?.get(key) ?? 1) : 0;
  });
  return Math.max(...fits);
}

export function scoreQueryMatch(
  event: DiscoveryEvent,
  { subjects, placeKinds, anySubject, genres, wishes }: SceneSearchParsedQuery,
): number | null {
  // A search for places that are open late must not find events that end early, such as a block party.
  if (placeKinds.length > 0 && wishes.includes('late_night') && !isOnLate(event)) return null;
  const asksForMusic = genres.length > 0 || wishes.includes('music');
  const fits = [
    ...subjects.map((key) => scoreSubject(event, key)),
    ...(placeKinds.length > 0
      ? [Math.max(...placeKinds.map((kind) => scorePlaceKind(event, kind, asksForMusic)))]
      : []),
  ];
  if (genres.length > 0) {
    const best = Math.max(MENTIONED, ...genres.map((genre) => scoreSubject(event, genre)));
    fits.push(eventMatchesMusicIntent(event, { genres }) ? best : 0);
  }
  const isFit = anySubject ? fits.some((fit) => fit > 0) : fits.every((fit) => fit > 0);
  if (fits.length === 0) return 0;
  return isFit ? sumBy(fits, (fit) => fit) / fits.length : null;
}
