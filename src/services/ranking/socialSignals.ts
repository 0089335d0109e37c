import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingTableError, isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import { nowIso } from '@/core/time/instants';
import type { UnknownRecord } from '@/core/values/read';
import {
  MIN_EVENT_SOCIAL_SIGNAL_SCORE,
  type CityTrendingSignal,
  type EventSocialSignal,
  filterCityTrendingSignalsForAnchor,
  mapCityTrendingSignalRow,
  mapEventSocialSignalRow,
  resolveSocialSignalQueryKeys,
  type SocialSignalCityScope,
} from '@/domain/ranking/signals/socialSignals';

export const SOCIAL_SIGNALS_SHARED_TTL_MS = MINUTE_MS;
const MIN_TRENDING_SCORE = 0.55;

type Answer = { data: UnknownRecord[] | null; error: unknown };

interface SignalTable<Signal> {
  name: 'event' | 'city-trending';
  read: (client: BackendClient, filter: { city_key?: string }) => PromiseLike<Answer>;
  mapRow: (row: UnknownRecord) => Signal;
}

const selectEventSignals = (client: BackendClient) =>
  client
    .from('event_social_signals')
    .select('event_id, city_key, signal_score, trending_label, mention_count_24h, top_keywords')
    .gte('signal_score', MIN_EVENT_SOCIAL_SIGNAL_SCORE);

const EVENT_SIGNALS: SignalTable<EventSocialSignal> = {
  name: 'event',
  read: (client, filter) =>
    selectEventSignals(client).match(filter).order('signal_score', { ascending: false }).limit(100),
  mapRow: mapEventSocialSignalRow,
};

const TRENDING_SIGNALS: SignalTable<CityTrendingSignal> = {
  name: 'city-trending',
  read: (client, filter) =>
    client
      .from('city_trending_signals')
      .select(
        'id, city_key, topic, topic_type, signal_score, reason, related_team_id, related_event_id, related_place_id',
      )
      .gte('signal_score', MIN_TRENDING_SCORE)
      .gt('expires_at', nowIso())
      .match(filter)
      .order('signal_score', { ascending: false })
      .limit(50),
  mapRow: mapCityTrendingSignalRow,
};

const failure = (action: string, error: unknown) =>
  createFailures({ feature: 'socialSignals', action }).fromDatabase(error, {
    sourceStatus: 'fallback',
    recoverable: true,
  });

/**
 * Tries the city's keys one after another, until a key has rows. If none has, looks for other spellings of the city
 * among the best rows of all cities.
 */
async function fetchForCity<Signal extends { cityKey: string | null }>(
  table: SignalTable<Signal>,
  scope: SocialSignalCityScope,
): Promise<BackendResult<Signal[]>> {
  const client = getSupabaseSafe();
  if (!client) return createBackendSuccess([], 'fallback');

  const keys = resolveSocialSignalQueryKeys(scope);
  const readFrom = async ([key, ...rest]: string[]): Promise<BackendResult<Signal[]>> => {
    const { data: answer } = await getOrFetch<Answer>(
      `social-signals:${table.name}:${key ?? '*'}`,
      async () => table.read(client, key ? { city_key: key } : {}),
      {
        ttlMs: SOCIAL_SIGNALS_SHARED_TTL_MS,
        staleTtlMs: SOCIAL_SIGNALS_SHARED_TTL_MS,
        shouldCache: ({ error }) => !error,
      },
    );
    if (answer.error)
      return isMissingTableError(answer.error)
        ? createBackendSuccess([], 'fallback')
        : failure(table.name, answer.error);

    const signals = (answer.data ?? []).map(table.mapRow);
    if (key && signals.length === 0) return readFrom(rest);
    return createBackendSuccess(filterCityTrendingSignalsForAnchor(signals, keys));
  };
  return readFrom(keys);
}

export const fetchEventSocialSignalsForCity = (scope?: SocialSignalCityScope) =>
  fetchForCity(EVENT_SIGNALS, scope);

export const fetchCityTrendingSignals = (scope?: SocialSignalCityScope) =>
  fetchForCity(TRENDING_SIGNALS, scope);

export async function fetchEventSocialSignalByEventId(
  eventId: string,
): Promise<BackendResult<EventSocialSignal | null>> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(eventId)) return createBackendSuccess(null, 'fallback');

  const { data, error } = await selectEventSignals(client).eq('event_id', eventId).maybeSingle();
  if (!error) return createBackendSuccess(data && mapEventSocialSignalRow(data));
  return isMissingTableError(error) || isPermissionError(error)
    ? createBackendSuccess(null, 'fallback')
    : failure('byEventId', error);
}
