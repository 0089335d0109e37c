import type { BackendClient } from '@/core/backend/client';
import { nowIso } from '@/core/time/instants';
import type { CalendarDateBounds } from '@/domain/discovery/calendarBounds';
import { isMainFeedSurface } from '@/domain/discovery/cityFeedRpc';
import type { DiscoverySurface, EventsTimeMode } from '@/domain/discovery/fetchResult';
import { getMainFeedStartsAtFloor } from '@/domain/events/time/eventTimeStatus';
import type { CityReference } from '@/domain/geography/cityTypes';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';

/**
 * Embeds the venue and the match under the same names as the feed procedures. So the code that maps their rows can also
 * map the rows of this query.
 */
export const EVENT_CARD_SELECT = `*,
  watch_places(*, watch_place_affiliations(scene_id, confidence_score, scenes(id, related_team_id))),
  matches(source_name, match_number, team_a_id, team_b_id, team_a:teams!team_a_id(id, code), team_b:teams!team_b_id(id, code))`;

/** Sorts the events in the order in which the feed procedures return upcoming events. */
export function selectListedEventCards(client: BackendClient, columns: string = EVENT_CARD_SELECT) {
  return client
    .from('public_event_cards')
    .select<string, Record<string, unknown>>(columns)
    .eq('is_listed', true)
    .order('starts_at')
    .order('id');
}

type EventCardQuery = ReturnType<typeof selectListedEventCards>;

export function applyCityKeys<Query extends { in: (column: 'city_key', keys: readonly string[]) => Query }>(
  query: Query,
  cityKeys: readonly string[],
): Query {
  return cityKeys.length > 0 ? query.in('city_key', cityKeys) : query;
}

export function applyDiscoveryCityKeyFilter<
  Query extends { in: (column: 'city_key', keys: readonly string[]) => Query },
>(query: Query, city: CityReference): Query {
  return applyCityKeys(query, resolveDiscoveryLocationScope(city).queryCityKeys);
}

export function applyMainFeedTemporalQuery(
  query: EventCardQuery,
  surface: DiscoverySurface | undefined,
  timeMode: EventsTimeMode = 'all',
): EventCardQuery {
  if (timeMode === 'past') return query.lt('starts_at', nowIso());
  if (!isMainFeedSurface(surface)) return query;
  return query.gte('starts_at', getMainFeedStartsAtFloor()).gte('effective_ends_at', nowIso());
}

export function applyCalendarBounds(
  query: EventCardQuery,
  bounds: CalendarDateBounds | null,
): EventCardQuery {
  return bounds ? query.gte('effective_ends_at', bounds.fromIso).lte('starts_at', bounds.toIso) : query;
}
