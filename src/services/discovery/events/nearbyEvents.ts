import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { nowIso } from '@/core/time/instants';
import { chunk } from '@/core/values/lists';
import {
  buildBoxArgs,
  clearEventIdsBboxRpcMissing,
  GET_EVENT_IDS_IN_BBOX_RPC,
  noteEventIdsBboxRpcMissing,
  shouldTryEventIdsBboxRpc,
} from '@/domain/discovery/boxRpc';
import {
  type CalendarDateBounds,
  resolveDiscoveryCalendarDateBounds,
} from '@/domain/discovery/calendarBounds';
import {
  type DiscoveryFetchResult,
  failedQuery,
  notConfigured,
  withoutEvents,
} from '@/domain/discovery/fetchResult';
import type { BoundingBox } from '@/domain/geography/boundingBox';

import { fetchWatchPlaceIdsInBbox } from '../places/placeIds';
import { applyCalendarBounds, applyMainFeedTemporalQuery, selectListedEventCards } from './eventCardQueries';
import { hydrateWatchEventRowsByIds, IDS_PER_REQUEST } from './eventsByIds';
import { runEventRowStages } from './rowStages';

type NearbyEventsQuery = {
  lat: number;
  lng: number;
  bbox: BoundingBox;
  limit: number;
  startDate?: string | null;
  endDate?: string | null;
};

export async function fetchEventIdsInBboxRpc(
  client: BackendClient,
  query: { bbox: BoundingBox; fromIso: string; toIso: string | null; limit: number; offset: number },
): Promise<string[] | null> {
  if (!shouldTryEventIdsBboxRpc(client)) return null;

  const { data, error } = await client.rpc(GET_EVENT_IDS_IN_BBOX_RPC, {
    ...buildBoxArgs(query.bbox),
    p_from: query.fromIso,
    p_to: query.toIso,
    p_limit: query.limit,
    p_offset: query.offset,
  });
  if (isMissingProcedureError(error)) noteEventIdsBboxRpcMissing(client);
  if (error) return null;
  clearEventIdsBboxRpcMissing(client);
  return data.map(({ id }) => id);
}

async function fetchEventsAtPlacesInBox(
  client: BackendClient,
  { bbox, limit }: NearbyEventsQuery,
  bounds: CalendarDateBounds | null,
): Promise<DiscoveryFetchResult> {
  const places = await fetchWatchPlaceIdsInBbox(client, bbox);
  // This fallback finds only events that have a place. If the area has no places, it may still have other events, so
  // report an error instead of an empty area.
  if (places.ids.length === 0) return withoutEvents('fallback', 'geo_query_failed');

  const answers = await Promise.all(
    chunk(places.ids, IDS_PER_REQUEST).map((placeIds) =>
      applyCalendarBounds(applyMainFeedTemporalQuery(selectListedEventCards(client), 'around_me'), bounds)
        .in('watch_place_id', placeIds)
        .limit(limit),
    ),
  );
  const error = answers.find((answer) => answer.error)?.error;
  if (error) return failedQuery(error);

  const result = await runEventRowStages(
    answers.flatMap(({ data }) => data ?? []),
    { limit },
  );
  return { ...result, events: result.events.slice(0, limit), geoPlaceSource: places.source };
}

export async function fetchNearbyWatchEventsForDiscovery(
  query: NearbyEventsQuery,
): Promise<DiscoveryFetchResult> {
  const client = getSupabaseSafe();
  if (!client) return notConfigured();

  const { bbox, limit } = query;
  const bounds = resolveDiscoveryCalendarDateBounds(query.startDate, query.endDate);
  const now = nowIso();
  const fromIso = bounds && bounds.fromIso > now ? bounds.fromIso : now;
  const ids = await fetchEventIdsInBboxRpc(client, {
    bbox,
    fromIso,
    toIso: bounds?.toIso ?? null,
    limit,
    offset: 0,
  });
  if (!ids) return fetchEventsAtPlacesInBox(client, query, bounds);

  const { rows, error } = await hydrateWatchEventRowsByIds(client, ids);
  return error
    ? failedQuery(error)
    : { ...(await runEventRowStages(rows, { limit })), geoPlaceSource: 'rpc' };
}
