import { WEEK_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending, unique } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { TimeWindow } from '@/domain/events/time/tonight';
import { getMarketAreaByKey } from '@/domain/geography/markets/marketAreas';
import { resolveAreaIdForEvent } from '@/domain/map/areas/areaResolution';

import { DISHES, GENRES, KINDRED, PLACE_KINDS, QUALITIES, SPORTS, SUBJECTS } from '../questions/subjectWords';
import { matchesFuzzyText } from '../searchText';
import { resolveSearchAreaFallback } from './areaFallback';
import type { SearchLocationIntent } from './locationIntent';
import { namesTime, type SceneSearchParsedQuery } from './parsedQuery';
import { filterSceneSearchEvents, type SceneSearchLocation } from './sceneScopeMatching';
import {
  dedupeSceneSearchEvents,
  rankSceneSearchEvents,
  type SceneSearchPersonalContext,
} from './sceneScoring';
import { resolveSceneSearchWindow } from './sceneTimeWindow';
import { scoreBestSubject, scoreWishes } from './subjectScores';

interface EventSearch {
  events: readonly DiscoveryEvent[];
  location: SceneSearchLocation;
  personal?: SceneSearchPersonalContext;
}

const MAX_CLOSEST = 6;
/** Shorter words are part of most titles. */
const SHORTEST_WORD = 3;
const FOOD = ['food', 'brunch', 'dinner', 'cooking', 'barbecue', 'vegetarian', ...Object.keys(DISHES)];
/**
 * These words only describe the setting of an event. If there is no outdoor film, other films are suggested before other
 * outdoor events.
 */
const SETTINGS: readonly string[] = ['outdoor', 'indoor', 'free'];
const DANCES: readonly string[] = PLACE_KINDS.dance_studio.teaches;

export function findEvents(
  { events: loaded, location }: EventSearch,
  parsed: SceneSearchParsedQuery,
  area: SearchLocationIntent,
  now: Date,
) {
  const kept = filterSceneSearchEvents(loaded, parsed, location, now);
  const regionCode = area.region?.regionCode;
  const inRegion = regionCode
    ? kept.filter((event) => getMarketAreaByKey(resolveAreaIdForEvent(event))?.regionCode === regionCode)
    : kept;
  const fallback = area.areaKey ? resolveSearchAreaFallback(inRegion, area.areaKey) : null;
  // At the level "broader_region", the metro area has no match, so the events may be from another city.
  const events = fallback?.level === 'broader_region' ? [] : (fallback?.events ?? inRegion);
  return { events: dedupeSceneSearchEvents(events), fallback };
}

/**
 * Rates how similar other subjects are to those in the query. For example, salsa is similar to bachata, and a board
 * game night to a quiz.
 */
function rateKindred(asked: readonly string[]): ReadonlyMap<string, number> {
  const likeness = new Map<string, number>();
  for (const row of [...KINDRED, Object.keys(SPORTS), FOOD] as const) {
    const places = row.flatMap((key, place) => (asked.includes(key) ? place : []));
    if (places.length === 0) continue;
    row.forEach((key, place) => {
      const distance = Math.min(...places.map((other) => Math.abs(other - place)));
      likeness.set(key, Math.max(likeness.get(key) ?? 0, 1 - distance / (2 * row.length)));
    });
  }
  return likeness;
}

function closenessInTime({ startTime }: DiscoveryEvent, asked: TimeWindow | null): number {
  const start = parseInstant(startTime);
  if (!asked || start === null) return 0;
  const distance = Math.max(asked.from - start, start - asked.to, 0);
  return Math.max(0, 1 - distance / WEEK_MS);
}

/**
 * Finds similar events if none match the query. They are at another time, more expensive, or match only part of the
 * query.
 */
export function findClosestEvents(
  search: EventSearch,
  parsed: SceneSearchParsedQuery,
  area: SearchLocationIntent,
  now: Date,
  /** Whether only the time may differ. */
  isForSame = false,
): DiscoveryEvent[] {
  const {
    weekday: _weekday,
    period: _period,
    month: _month,
    day: _day,
    eitherTime: _times,
    maxPrice: _price,
    ...timeless
  } = parsed;
  const untimed = { ...timeless, timeFilter: 'none' as const };
  const placeless = { ...untimed, placeType: undefined, culinary: undefined, placeKinds: [] };
  const topics = parsed.subjects.filter((key) => !isKeyOf(QUALITIES, key));
  const hasTopic = topics.length + parsed.genres.length > 0;
  const others = { placeType: undefined, culinary: undefined, placeKinds: [], genres: [], residualText: '' };
  const food = { ...untimed, ...others, subjects: ['food' as const] };
  // Members who search for dance music, such as salsa, prefer other parties to concerts.
  const isForDancing = parsed.genres.some((genre) => DANCES.includes(genre));
  const music = { ...others, subjects: [isForDancing ? ('party' as const) : ('music' as const)] };
  const likeness = rateKindred([...topics, ...parsed.genres, ...parsed.placeKinds]);
  const alike = [...likeness.keys()];
  const kindred = {
    ...others,
    subjects: alike.filter((key) => isKeyOf(SUBJECTS, key)),
    genres: alike.filter((key) => isKeyOf(GENRES, key)),
    anySubject: true as const,
  };
  const hasKindred = kindred.subjects.length + kindred.genres.length > 0;
  const anyTopic = { ...untimed, anySubject: true as const, residualText: '' };
  const when = (holds: boolean, reading: SceneSearchParsedQuery) => (holds ? [reading] : []);
  const readings: SceneSearchParsedQuery[] = [
    // Allow a higher price, but keep the time.
    ...when(namesTime(parsed) && parsed.maxPrice !== undefined, { ...parsed, maxPrice: undefined }),
    ...when(hasTopic, { ...parsed, subjects: topics }),
    untimed,
    {
      ...untimed,
      subjects: hasTopic ? parsed.subjects.filter((key) => !SETTINGS.includes(key)) : parsed.subjects,
      anySubject: true,
    },
    // If there is no café for a first date, look for events that suit a first date.
    ...when(parsed.placeKinds.length * parsed.subjects.length > 0, placeless),
    ...when(hasTopic, anyTopic),
    // If there is no food market, look for events with food.
    ...when(hasTopic, placeless),
    ...when(hasKindred, { ...parsed, ...kindred }),
    ...when(hasKindred, { ...untimed, ...kindred }),
    ...when(parsed.genres.length > 0, { ...parsed, ...music }),
    ...when(parsed.genres.length > 0, { ...untimed, ...music }),
    ...when(Boolean(parsed.placeType ?? parsed.culinary), food),
    ...when(parsed.placeKinds.length > 0 && parsed.residualText !== '', { ...untimed, residualText: '' }),
    // Leave out unknown words, or the name of a team whose game no event shows.
    ...when(namesTime(parsed) || parsed.residualIsTeam === true, {
      ...parsed,
      residualText: '',
      residualIsTeam: undefined,
    }),
  ];
  const location = { ...search.location, travelDateWindow: null };
  const asked = resolveSceneSearchWindow(parsed, location.backendCityKey, now);
  const wishes = [...parsed.subjects, ...parsed.genres, ...parsed.wishes];
  const find = (reading: SceneSearchParsedQuery, events = search.events) => {
    const found = findEvents({ ...search, events, location }, reading, area, now).events;
    const ranked = rankSceneSearchEvents(found, reading, location, search.personal, now);
    const clear = reading.anySubject
      ? ranked.filter((event) => scoreBestSubject(event, reading) > 0)
      : ranked;
    return sortByDescending(
      clear,
      (event) =>
        (reading.anySubject ? scoreBestSubject(event, reading, likeness) : 0) +
        scoreWishes(event, { wishes }) +
        closenessInTime(event, asked),
    );
  };
  // For "tacos and live music", put events with tacos first, because they are rarer. Only check titles, since many
  // descriptions mention food in passing.
  const findRarest = () =>
    find(
      { ...untimed, subjects: [], genres: [], placeKinds: [] },
      search.events.filter(({ title }) => matchesFuzzyText(title, parsed.residualText)),
    );
  for (const reading of isForSame ? [{ ...untimed, maxPrice: parsed.maxPrice }] : readings) {
    const rarest = reading === anyTopic && parsed.residualText.length >= SHORTEST_WORD ? findRarest() : [];
    const found = unique([...rarest, ...find(reading)]);
    if (found.length > 0) return found.slice(0, MAX_CLOSEST);
  }
  return [];
}
