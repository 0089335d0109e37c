import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { isOneOf, isRecord, readNumber, readString, readStringList } from '@/core/values/read';
import type { TimeWindow } from '@/domain/events/time/tonight';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

const RESULT_TYPES = ['venue', 'artist', 'organizer', 'event'] as const;
const MAX_CITY_KEYS = 48;
const DEFAULT_LIMIT = 48;
const MAX_LIMIT = 100;
const NON_ADMISSION_TITLE =
  /\bnot (?:an? (?:concert |event |admission )?ticket|valid for (?:event )?entry)\b/i;

export type SearchSceneRow = NonNullable<ReturnType<typeof parseRow>>;

export type SceneSearchQuery = {
  query: string;
  city?: string | null;
  cityKeys?: readonly string[];
  /** Defaults to events. */
  resultTypes?: readonly (typeof RESULT_TYPES)[number][];
  lat?: number | null;
  lng?: number | null;
  limit?: number;
  /** Leaves out events that don't overlap this window. */
  window?: TimeWindow | null;
};

export function buildSearchSceneRpcArgs({
  query,
  city,
  cityKeys = [],
  resultTypes = [],
  lat,
  lng,
  limit,
  window,
}: SceneSearchQuery) {
  const keys = cityKeys.map(trimToNull).filter(isPresent).slice(0, MAX_CITY_KEYS);
  return {
    p_query: query.trim(),
    p_city: trimToNull(city),
    p_filters: {
      city_keys: keys.length > 0 ? keys : null,
      result_types: resultTypes.length > 0 ? [...resultTypes] : ['event'],
      ...(window && { from: new Date(window.from).toISOString(), to: new Date(window.to).toISOString() }),
    },
    p_lat: readNumber(lat),
    p_lng: readNumber(lng),
    p_limit: clamp(limit ?? DEFAULT_LIMIT, 1, MAX_LIMIT),
  };
}

export function buildSearchPublicDiscoveryRpcArgs({
  query,
  cityKeys,
  limit,
  window,
}: Pick<SceneSearchQuery, 'query' | 'cityKeys' | 'limit' | 'window'>) {
  return buildSearchSceneRpcArgs({ query, cityKeys, limit, window, resultTypes: ['event'] });
}

function parseRow(row: unknown) {
  if (!isRecord(row)) return null;
  const eventId = trimToNull(row.event_id);
  const id = trimToNull(row.id) ?? eventId;
  const resultType = row.result_type ?? (eventId && 'event');
  const title = trimToEmpty(row.title);
  if (!id || !isOneOf(resultType, RESULT_TYPES) || (resultType !== 'event' && !title)) return null;

  return {
    resultType,
    id,
    title,
    score: readNumber(row.score) ?? 0,
    cityKey: trimToNull(row.city_key),
    cityName: trimToNull(row.city_name),
    lat: readNumber(row.lat),
    lng: readNumber(row.lng),
    startsAt: readString(row.starts_at),
    matchedField: trimToNull(row.matched_field),
    vectorScore: readNumber(row.vector_score) ?? 0,
  };
}

export function inspectSearchSceneRpcRows(data: unknown): { rows: SearchSceneRow[]; incomplete: boolean } {
  if (!Array.isArray(data)) return { rows: [], incomplete: true };
  const rows = data.map(parseRow).filter(isPresent);
  return { rows, incomplete: rows.length < data.length };
}

export function parseSearchPublicDiscoveryRpcRows(data: unknown) {
  return inspectSearchSceneRpcRows(data)
    .rows.filter(({ resultType }) => resultType === 'event')
    .map(({ id, score, startsAt }) => ({ eventId: id, matchScore: score, startsAt }));
}

/** Ticket sellers also offer parking passes and upgrades in the form of events. */
export function isNonAdmissionSearchProduct(row: WatchEventRow): boolean {
  const tags = [...readStringList(row.vibe_tags), ...readStringList(row.tags)];
  return (
    NON_ADMISSION_TITLE.test(trimToEmpty(row.title)) ||
    tags.some((tag) => tag.trim().toLowerCase() === 'upsell')
  );
}
