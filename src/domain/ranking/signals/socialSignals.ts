/*
 * Reads social and trending signals from database rows, and selects those that belong to a city or
 * an event. A city scope is first resolved to a list of query keys, which then filters the
 * trending signals. An empty list means no restriction, so it must not be used to say that nothing
 * matches.
 */
import { trimToEmpty, trimToLowerCase, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { unique } from '@/core/values/lists';
import { readNumeric, readStringList, type UnknownRecord } from '@/core/values/read';
import {
  resolveBackendCityKey,
  resolveBackendCityKeyFromName,
  resolveDiscoveryQueryCityKeys,
} from '@/domain/geography/backendCityKeys';
import type { CityReference } from '@/domain/geography/cityTypes';

/** A string is a city key. Null or undefined means all cities. */
export type SocialSignalCityScope = CityReference | string | null | undefined;

export const MIN_EVENT_SOCIAL_SIGNAL_SCORE = 0.4;

export interface EventSocialSignal {
  eventId: string;
  cityKey: string | null;
  signalScore: number;
  trendingLabel: string | null;
  mentionCount24h: number;
  topKeywords: string[];
}

export interface CityTrendingSignal {
  id: string;
  cityKey: string;
  topic: string;
  topicType: string;
  signalScore: number;
  reason: string | null;
  relatedTeamId: string | null;
  relatedEventId: string | null;
  relatedPlaceId: string | null;
}

/**
 * Text is trimmed and an unreadable number becomes 0, so a faulty row still gives a signal. A
 * missing event id becomes empty text, which `eventSocialSignalsByEventId` later drops.
 */
export function mapEventSocialSignalRow(row: UnknownRecord): EventSocialSignal {
  return {
    eventId: trimToEmpty(row.event_id),
    cityKey: trimToNull(row.city_key),
    signalScore: readNumeric(row.signal_score) ?? 0,
    trendingLabel: trimToNull(row.trending_label),
    mentionCount24h: readNumeric(row.mention_count_24h) ?? 0,
    topKeywords: readStringList(row.top_keywords),
  };
}

export function mapCityTrendingSignalRow(row: UnknownRecord): CityTrendingSignal {
  return {
    id: trimToEmpty(row.id),
    cityKey: trimToEmpty(row.city_key),
    topic: trimToEmpty(row.topic),
    topicType: trimToEmpty(row.topic_type),
    signalScore: readNumeric(row.signal_score) ?? 0,
    reason: trimToNull(row.reason),
    relatedTeamId: trimToNull(row.related_team_id),
    relatedEventId: trimToNull(row.related_event_id),
    relatedPlaceId: trimToNull(row.related_place_id),
  };
}

function normalizeSocialSignalCityScope(scope: SocialSignalCityScope): CityReference {
  return typeof scope === 'string' ? { cityKey: scope } : (scope ?? {});
}

/**
 * Collects the keys from several resolvers, because the same city can be known by more than one.
 * Blank results and repeats are removed.
 */
export function resolveSocialSignalQueryKeys(scope: SocialSignalCityScope): string[] {
  const city = normalizeSocialSignalCityScope(scope);
  // A scope with neither a key nor a name covers all cities, so it returns before any resolver
  // runs.
  if (!city.cityKey?.trim() && !city.cityName?.trim()) return [];
  const { backendCityKey, cityKey } = resolveDiscoveryQueryCityKeys(city);
  const candidates = [
    backendCityKey,
    cityKey,
    resolveBackendCityKey(city.cityKey),
    resolveBackendCityKeyFromName(city.cityName),
  ];
  return unique(candidates.map(trimToEmpty).filter(Boolean));
}

/**
 * Ignores case and outer spaces, so " CDMX" matches "cdmx". A signal without a city matches no
 * key, but it does pass the filter below when there are no keys.
 */
export function cityTrendingSignalMatchesAnchor(
  cityKey: string | null,
  queryKeys: readonly string[],
): boolean {
  const key = trimToLowerCase(cityKey);
  return key !== '' && queryKeys.some((queryKey) => queryKey.trim().toLowerCase() === key);
}

export function filterCityTrendingSignalsForAnchor<Signal extends { cityKey: string | null }>(
  signals: readonly Signal[],
  queryKeys: readonly string[],
): Signal[] {
  return signals.filter(
    ({ cityKey }) => queryKeys.length === 0 || cityTrendingSignalMatchesAnchor(cityKey, queryKeys),
  );
}

/**
 * Leaves out ids that aren't UUIDs. If an event has several signals, the last in the list wins,
 * even with a lower score.
 */
export function eventSocialSignalsByEventId(
  signals: readonly EventSocialSignal[],
): Map<string, EventSocialSignal> {
  return new Map(signals.filter(({ eventId }) => isUuid(eventId)).map((signal) => [signal.eventId, signal]));
}

/**
 * Passes the scores on unchanged, including 0, unlike the maps in `boostMaps.ts`, which leave out
 * zeros.
 */
export function eventSocialSignalsToBoostMap(signals: readonly EventSocialSignal[]): Map<string, number> {
  return new Map(
    [...eventSocialSignalsByEventId(signals)].map(([eventId, { signalScore }]) => [eventId, signalScore]),
  );
}
