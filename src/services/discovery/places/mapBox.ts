import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { clamp } from '@/core/values/numbers';
import { buildBoxArgs, buildBoxFilter } from '@/domain/discovery/boxRpc';
import { DISCOVERY_VERIFIED_VENUE_BBOX_PAGE_SIZE } from '@/domain/discovery/discoveryLimits';
import {
  countMergedPlaces,
  type GeneralVenueRows,
  isRowList,
  type MapEntities,
  parseMapEntitiesAnswer,
} from '@/domain/discovery/mapEntities';
import { mapPublicWatchEventRowsToEvents } from '@/domain/events/mapping/mapEventRows';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import { isInsideBox } from '@/domain/geography/mappablePosition';
import { parseViewportMapClusterCells } from '@/domain/map/clusters/viewportClusterCells';
import {
  isApprovedGeneralVenueCard,
  mergeGeneralVenueRows,
  universalVenueDiscoveryEnabled,
} from '@/domain/places/generalVenues';
import {
  isVerifiedActivePublicPinPlace,
  VERIFIED_WATCH_PLACE_OR_FILTER,
} from '@/domain/places/placeVisibility';
import { mapBrowsePlaceRows, type WatchPlace } from '@/domain/places/watchPlace';
import { attachCanonicalPulseToRows } from '@/services/events/counts/canonicalPulse';

import { readPlacesOrCards } from './placeQueries';

// These functions throw on errors, as the map's cache expects.

const DEFAULT_PLACE_LIMIT = 300;
const MAX_PLACE_LIMIT = 500;
const MAX_GENERAL_VENUE_LIMIT = 400;
const NO_GENERAL_VENUES: GeneralVenueRows = { rows: [], possiblyTruncated: false };

export async function fetchApprovedGeneralVenueMapRows(query: {
  bbox: BoundingBox;
  limit: number;
}): Promise<GeneralVenueRows> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('general_venues_bbox:supabase_not_configured');

  const limit = clamp(query.limit, 1, MAX_GENERAL_VENUE_LIMIT);
  const { data, error } = await client.rpc('get_general_venues_in_bbox', {
    ...buildBoxArgs(query.bbox),
    p_limit: limit,
    p_offset: 0,
  });
  if (isMissingProcedureError(error)) return NO_GENERAL_VENUES;
  if (error) throw new Error(`general_venues_bbox:${error.message}`);
  if (!isRowList(data)) throw new Error('general_venues_bbox:invalid_response');

  return {
    rows: mapBrowsePlaceRows(data.filter(isApprovedGeneralVenueCard)).filter((place) =>
      isInsideBox(place, query.bbox),
    ),
    possiblyTruncated: data.length >= limit,
  };
}

/**
 * Returns null if the backend doesn't have the procedure. Then use `fetchVerifiedPublicWatchPlacesInBbox` page by page
 * instead.
 */
export async function fetchMapEntitiesInBbox(query: {
  bbox: BoundingBox;
  zoom: number;
  limit?: number;
}): Promise<MapEntities | null> {
  const { bbox, zoom, limit = DEFAULT_PLACE_LIMIT } = query;
  const client = getSupabaseSafe();
  if (!client) throw new Error('map_entities_bbox:supabase_not_configured');

  const { data, error } = await client.rpc('get_map_entities_in_bbox', {
    ...buildBoxArgs(bbox),
    p_zoom: zoom,
    p_limit: query.limit ?? null,
  });
  if (isMissingProcedureError(error)) return null;
  if (error) throw new Error(`map_entities_bbox:${error.message}`);
  const answer = parseMapEntitiesAnswer(data);
  if (!answer) throw new Error('map_entities_bbox:invalid_response');

  const [general, eventRows] = await Promise.all([
    answer.mode === 'clusters' || !universalVenueDiscoveryEnabled()
      ? NO_GENERAL_VENUES
      : fetchApprovedGeneralVenueMapRows({ bbox, limit }),
    attachCanonicalPulseToRows(answer.eventRows),
  ]);
  const places = mapBrowsePlaceRows(answer.placeRows);
  const merged = mergeGeneralVenueRows(places, general.rows, clamp(limit, 1, MAX_PLACE_LIMIT));
  const placeCount = countMergedPlaces(answer, { places, general, mergedCount: merged.length });

  return {
    mode: answer.mode,
    clusters: parseViewportMapClusterCells(answer.cellRows),
    places: merged,
    events: mapPublicWatchEventRowsToEvents(eventRows),
    totals: { places: placeCount.total, events: answer.totals.events },
    truncated: { places: placeCount.truncated, events: answer.truncated.events },
  };
}

export async function fetchVerifiedPublicWatchPlacesInBbox(query: {
  bbox: BoundingBox;
  limit?: number;
  offset?: number;
}): Promise<{ rows: WatchPlace[]; hasMore: boolean }> {
  const client = getSupabaseSafe();
  if (!client) throw new Error('verified_places_bbox:supabase_not_configured');

  const size = clamp(query.limit ?? DISCOVERY_VERIFIED_VENUE_BBOX_PAGE_SIZE, 1, MAX_PLACE_LIMIT);
  const offset = Math.max(0, query.offset ?? 0);
  const procedure = await client.rpc('get_verified_places_in_bbox', {
    ...buildBoxArgs(query.bbox),
    p_limit: size,
    p_offset: offset,
  });
  const { data } = procedure.error
    ? await readPlacesOrCards(client, (places) =>
        places
          .or(buildBoxFilter(query.bbox))
          .or(VERIFIED_WATCH_PLACE_OR_FILTER)
          .order('id')
          .range(offset, offset + size - 1),
      )
    : procedure;
  if (!data) throw new Error('verified_places_bbox:all_sources_failed');

  return {
    rows: mapBrowsePlaceRows(data.filter(isVerifiedActivePublicPinPlace)),
    hasMore: data.length === size,
  };
}
