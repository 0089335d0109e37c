import { sortByDescending, unique } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getMarketAreaByKey } from '@/domain/geography/markets/marketAreas';
import { resolveAreaIdForEvent } from '@/domain/map/areas/areaResolution';

import { dishesOfPlaceType } from '../intents/placeTypeIntent';
import { DISHES, GENRES, KINDRED, QUALITIES, SPORTS, SUBJECTS } from '../questions/questionWords';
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
import { clearFitOf } from './subjectFit';

interface EventSearch {
  events: readonly DiscoveryEvent[];
  location: SceneSearchLocation;
  personal?: SceneSearchPersonalContext;
}

const MAX_CLOSEST = 6;

/** Those that answer the query, in the area that it names or the nearest one that has any. */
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
  // Nothing in the whole metro: another city's events are no answer.
  const events = fallback?.level === 'broader_region' ? [] : (fallback?.events ?? inRegion);
  return { events: dedupeSceneSearchEvents(events), fallback };
}

/** What is most like these, such as salsa for bachata, or a board game night for a quiz. */
function listKindred(asked: readonly string[]): Pick<SceneSearchParsedQuery, 'subjects' | 'genres'> {
  const rows: (readonly string[])[] = [...KINDRED, Object.keys(SPORTS), ['food', ...Object.keys(DISHES)]];
  const keys = unique(rows.filter((row) => asked.some((key) => row.includes(key))).flat());
  return {
    subjects: keys.filter((key) => isKeyOf(SUBJECTS, key)),
    genres: keys.filter((key) => isKeyOf(GENRES, key)),
  };
}

/** What comes close where nothing fits: at another time, at a price, or one of the things that were asked for. */
export function findClosestEvents(
  search: EventSearch,
  parsed: SceneSearchParsedQuery,
  area: SearchLocationIntent,
  now: Date,
): DiscoveryEvent[] {
  const {
    weekday: _weekday,
    period: _period,
    month: _month,
    day: _day,
    maxPrice: _price,
    ...timeless
  } = parsed;
  const untimed = { ...timeless, timeFilter: 'none' as const };
  const topics = parsed.subjects.filter((key) => !isKeyOf(QUALITIES, key));
  const hasTopic = topics.length + parsed.genres.length > 0;
  const others = { placeType: undefined, culinary: undefined, placeKinds: [], genres: [], residualText: '' };
  const food = { ...untimed, ...others, subjects: ['food' as const] };
  const music = { ...others, subjects: ['music' as const] };
  const kindred = { ...others, ...listKindred([...topics, ...parsed.genres]), anySubject: true as const };
  const hasKindred = kindred.subjects.length + kindred.genres.length > 0;
  const anyTopic = { ...untimed, anySubject: true as const, residualText: '' };
  const when = (holds: boolean, reading: SceneSearchParsedQuery) => (holds ? [reading] : []);
  const readings: SceneSearchParsedQuery[] = [
    // Where there is no Mexican restaurant, there may still be a night of tacos.
    ...dishesOfPlaceType(parsed.placeType).map((dish) => ({ ...food, residualText: dish })),
    ...when(hasTopic, { ...parsed, subjects: topics }),
    untimed,
    { ...untimed, anySubject: true },
    // Where there is no café for a first date, there may be a show for it.
    ...when(parsed.placeKinds.length * parsed.subjects.length > 0, { ...untimed, placeKinds: [] }),
    ...when(hasTopic, anyTopic),
    ...when(hasKindred, { ...parsed, ...kindred }),
    ...when(hasKindred, { ...untimed, ...kindred }),
    ...when(parsed.genres.length > 0, { ...parsed, ...music }),
    ...when(parsed.genres.length > 0, { ...untimed, ...music }),
    ...when(Boolean(parsed.placeType ?? parsed.culinary), food),
    // What else there is at that time, for a word that nobody knows, or for a team whose game nobody shows.
    ...when(namesTime(parsed) || parsed.residualIsTeam === true, {
      ...parsed,
      residualText: '',
      residualIsTeam: undefined,
    }),
  ];
  const location = { ...search.location, travelDateWindow: null };
  const find = (reading: SceneSearchParsedQuery, events = search.events) => {
    const found = findEvents({ ...search, events, location }, reading, area, now).events;
    const ranked = rankSceneSearchEvents(found, reading, location, search.personal, now);
    if (!reading.anySubject) return ranked;
    const clear = ranked.filter((event) => clearFitOf(event, reading) > 0);
    return sortByDescending(clear, (event) => clearFitOf(event, reading));
  };
  // Of "tacos and live music", the tacos are the rarer part. In passing, any event may mention them.
  const findRarest = () =>
    find(
      { ...untimed, subjects: [], genres: [], placeKinds: [] },
      search.events.filter(({ title }) => matchesFuzzyText(title, parsed.residualText)),
    );
  for (const reading of readings) {
    const rarest = reading === anyTopic && parsed.residualText ? findRarest() : [];
    const found = unique([...rarest, ...find(reading)]);
    if (found.length > 0) return found.slice(0, MAX_CLOSEST);
  }
  return [];
}
