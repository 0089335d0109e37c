import type { PostgrestSingleResponse } from '@supabase/supabase-js';

import { createInFlight } from '@/core/async/inFlight';
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { logQueryAudit } from '@/core/telemetry/queryAudit';
import { uniqueBy } from '@/core/values/lists';
import { isOneOf, isRecord, readArray } from '@/core/values/read';
import type { CalendarDateBounds } from '@/domain/discovery/calendarBounds';
import {
  buildGetEventsForCityKeysRpcArgs,
  buildGetEventsForCityRpcArgs,
  classifyGetEventsForCityRpcError,
} from '@/domain/discovery/cityFeedRpc';
import {
  type DiscoveryFetchResult,
  type DiscoverySurface,
  type EventsTimeMode,
  withoutEvents,
} from '@/domain/discovery/fetchResult';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import { runEventRowStages } from './rowStages';

type CityProcedureRequest = {
  backendCityKey: string;
  metroCityKeys?: readonly string[];
  timeMode?: EventsTimeMode;
  dates?: CalendarDateBounds | null;
  limit: number;
  offset: number;
  surface: DiscoverySurface;
};

const CITY_PROCEDURE = 'get_events_for_city_experience_v1';
const METRO_PROCEDURE = 'get_events_for_city_keys_experience_v1';

const calls = createInFlight<PostgrestSingleResponse<unknown>>();

function coalesceInFlightDiscoveryRpc(
  name: string,
  args: object,
  run: () => PromiseLike<PostgrestSingleResponse<unknown>>,
) {
  return calls.run(`${name}|${JSON.stringify(args)}`, async () => run());
}

function callProcedure(client: BackendClient, request: CityProcedureRequest) {
  const { backendCityKey, metroCityKeys = [], surface } = request;
  const page = {
    ...request,
    timezone: resolveDiscoveryCityTimezone(backendCityKey),
    worldCupOnly: surface === 'world_cup_mode',
  };

  if (metroCityKeys.length > 1) {
    const args = buildGetEventsForCityKeysRpcArgs({ ...page, cityKeys: metroCityKeys });
    const answer = coalesceInFlightDiscoveryRpc(METRO_PROCEDURE, args, () =>
      client.rpc(METRO_PROCEDURE, args),
    );
    return { name: METRO_PROCEDURE, answer };
  }
  const args = buildGetEventsForCityRpcArgs({ ...page, cityKey: metroCityKeys[0] ?? backendCityKey });
  const answer = coalesceInFlightDiscoveryRpc(CITY_PROCEDURE, args, () => client.rpc(CITY_PROCEDURE, args));
  return { name: CITY_PROCEDURE, answer };
}

const unavailable = (cause: string) => withoutEvents('fallback', `discovery_rpc_unavailable:${cause}`);

/** Returns null if the caller should query `public_event_cards` instead. */
export async function fetchEventsViaGetEventsForCityRpc(
  request: CityProcedureRequest,
): Promise<DiscoveryFetchResult | null> {
  const client = getSupabaseSafe();
  if (!client) return null;

  const { backendCityKey: cityKey, metroCityKeys = [], limit, offset, surface } = request;
  const startedAt = Date.now();
  const { name, answer } = callProcedure(client, request);
  const { data, error, status } = await answer;

  if (error) {
    const kind = classifyGetEventsForCityRpcError({ code: error.code, message: error.message, status });
    logFeatureEvent({
      feature: 'discovery',
      event: 'get_events_for_city_rpc',
      level: 'warn',
      data: { kind, cityKey, reason: `${error.code || 'rpc_error'}:${error.message}` },
    });
    return kind === 'transient' ? unavailable(error.code || (status ? `HTTP_${status}` : 'transient')) : null;
  }

  const answered = readArray(data).filter(isRecord);
  if (metroCityKeys.length > 0 && !answered.every((row) => isOneOf(row.city_key, metroCityKeys))) {
    return unavailable('scope_mismatch');
  }
  const rows = uniqueBy(answered, (row) => row.id);
  logQueryAudit({
    screen: surface,
    table: name,
    cityKey,
    limit,
    offsetOrCursor: offset,
    rowsReturned: rows.length,
    durationMs: Date.now() - startedAt,
  });

  const result = await runEventRowStages(rows, request);
  return result.events.length > 0 ? result : null;
}
