import { getSupabaseSafe } from '@/core/backend/client';
import { withQueryAudit } from '@/core/telemetry/queryAudit';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { nowIso, toIso } from '@/core/time/instants';
import { clamp } from '@/core/values/numbers';
import { isRecord, readArray } from '@/core/values/read';
import { resolveDiscoveryCalendarDateBounds } from '@/domain/discovery/calendarBounds';
import {
  type DiscoveryFetchResult,
  failedQuery,
  notConfigured,
  withoutEvents,
} from '@/domain/discovery/fetchResult';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';

import type { DiscoveryEventsQuery } from './cityFeed';
import { runEventRowStages } from './rowStages';

const SPORTS_CATEGORIES = [
  'sports',
  'soccer',
  'basketball',
  'baseball',
  'football',
  'hockey',
  'tennis',
  'golf',
  'watch_party',
  'fan_zone',
  'community',
  'festival',
];
const MAX_LIMIT = 500;
const DEFAULT_HORIZON_MS = 30 * DAY_MS;

interface MetroSportsQuery extends Partial<
  Pick<DiscoveryEventsQuery, 'cityKey' | 'city' | 'limit' | 'startDate' | 'endDate'>
> {
  withFanMeetups?: boolean;
}

export async function fetchPublicMetroSportsEventsForDiscovery(
  query: MetroSportsQuery,
): Promise<DiscoveryFetchResult> {
  const client = getSupabaseSafe();
  if (!client) return notConfigured();

  const scope = resolveDiscoveryLocationScope({ cityKey: query.cityKey, cityName: query.city });
  if (scope.queryCityKeys.length === 0) return withoutEvents('empty');

  const limit = clamp(query.limit ?? MAX_LIMIT, 1, MAX_LIMIT);
  const bounds = resolveDiscoveryCalendarDateBounds(query.startDate, query.endDate);
  const now = nowIso();

  const { data, error } = await withQueryAudit(
    {
      screen: 'events',
      table: 'get_sports_events_for_city_keys',
      cityKey: scope.metroKey ?? query.cityKey,
      limit,
      offsetOrCursor: 0,
    },
    () =>
      client.rpc('get_sports_events_for_city_keys', {
        p_city_keys: scope.queryCityKeys,
        p_categories: query.withFanMeetups ? [...SPORTS_CATEGORIES, 'fan_meetup'] : SPORTS_CATEGORIES,
        p_from: bounds && bounds.fromIso > now ? bounds.fromIso : now,
        p_to: bounds?.toIso ?? toIso(currentTime() + DEFAULT_HORIZON_MS),
        p_limit: limit,
      }),
    (answer) => answer.data?.length ?? 0,
  );
  return error ? failedQuery(error) : runEventRowStages(readArray(data).filter(isRecord), { limit });
}
