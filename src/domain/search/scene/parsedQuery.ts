import type { CulinarySearchQuery } from '../intents/culinaryIntent';
import type { PlaceTypeSearchIntent } from '../intents/placeTypeIntent';
import type { NamedDate } from '../questions/namedDate';
import type { NamedPlace } from '../questions/namedPlace';
import type { PlaceKindKey, SubjectKey } from '../questions/subjectWords';

export type SceneSearchIntentKind =
  | 'venue_search'
  | 'event_search'
  | 'nightlife'
  | 'team_supporter_scene'
  | 'watch_party'
  | 'sports'
  | 'music'
  | 'city_search'
  | 'general';
export type SceneSearchTimeFilter =
  | 'none'
  | 'now'
  | 'tonight'
  | 'today'
  | 'tomorrow'
  | 'this_weekend'
  | 'daytime';
/** Periods of whole days that have no `SceneSearchTimeFilter`. */
export type SceneSearchPeriod =
  | 'this_week'
  | 'next_week'
  | 'next_weekend'
  | 'this_month'
  | 'next_month'
  /** For "next Thursday". On a Wednesday, this doesn't mean tomorrow. */
  | 'after_tomorrow';
export type SceneSearchLocationMode = 'near_me' | 'explicit_city' | 'global' | 'active_city';

export type NamedTime = Pick<SceneSearchParsedQuery, 'timeFilter' | 'weekday' | 'period'>;

export interface SceneSearchParsedQuery extends Partial<Omit<NamedPlace, 'fallbackStrategy'> & NamedDate> {
  normalizedQuery: string;
  intent: SceneSearchIntentKind;
  timeFilter: SceneSearchTimeFilter;
  teamKeys: string[];
  genres: string[];
  vibes: string[];
  /** The subjects and qualities that events must have. */
  subjects: SubjectKey[];
  /** Subjects and qualities that rank events higher, but never exclude others. */
  wishes: SubjectKey[];
  /** Set if one of the `subjects` is enough. */
  anySubject?: true;
  placeKinds: PlaceKindKey[];
  /** Kinds of place that teach the subject, as for "salsa lessons". Events that teach it also match. */
  schools?: PlaceKindKey[];
  /** Set if the query only asks for a kind of food or drink, such as "tacos", or for a festival about it. */
  culinary?: CulinarySearchQuery;
  /** Set if the query asks for a kind of place with a cuisine or style, such as "irish pub". */
  placeType?: PlaceTypeSearchIntent;
  categories: string[];
  locationMode: SceneSearchLocationMode;
  /** How specific the query is, from 0 to 1. */
  confidence: number;
  /** The words without a known meaning, which are searched as text. */
  residualText: string;
  excludeNightlife?: true;
  /** The query without the phrase that excludes nightlife. */
  positiveQuery?: string;
  vibeIntent?: string[];
  trustIntent?: string[];
  fallbackStrategy?: 'exact_area' | 'nearby_areas';
  /** Sunday is 0. */
  weekday?: number;
  period?: SceneSearchPeriod;
  /** Alternative times, as in "tonight or tomorrow" or "Friday or Saturday". */
  eitherTime?: readonly NamedTime[];
  /** Whether `residualText` names a team, as in "where can I watch the Knicks". */
  residualIsTeam?: true;
  /** The most that one person will pay. */
  maxPrice?: number;
  /** Set only if the query also names a day. */
  daypart?: 'morning' | 'afternoon' | 'evening';
  recommendationLanguage?: boolean;
  policyBlocked?: 'protected_identity_people_search';
}

const ACTIVE_CONFIDENCE = 0.55;

export function namesTime(parsed: SceneSearchParsedQuery): boolean {
  const { timeFilter, weekday, period, month, day, eitherTime } = parsed;
  return (
    timeFilter !== 'none' || [weekday, period, month, day, eitherTime].some((part) => part !== undefined)
  );
}

/** Whether the query is specific enough to be answered as a scene search rather than as plain text. */
export function isSceneSearchActive(parsed: SceneSearchParsedQuery): boolean {
  return (
    Boolean(parsed.policyBlocked ?? parsed.explicitCityKey) ||
    parsed.confidence >= ACTIVE_CONFIDENCE ||
    parsed.intent !== 'general' ||
    namesTime(parsed) ||
    parsed.teamKeys.length + parsed.genres.length > 0 ||
    parsed.locationMode === 'near_me'
  );
}

type MaybeParsed = SceneSearchParsedQuery | null | undefined;

export function areSceneSearchParsedQueriesEqual(previous: MaybeParsed, next: MaybeParsed): boolean {
  if (!previous || !next) return !previous && !next;
  const fields = Object.keys({ ...previous, ...next });
  return JSON.stringify(previous, fields) === JSON.stringify(next, fields);
}
