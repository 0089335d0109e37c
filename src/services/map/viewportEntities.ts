import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import {
  DISCOVERY_VERIFIED_VENUE_BBOX_MAX_PAGES,
  DISCOVERY_VERIFIED_VENUE_BBOX_PAGE_SIZE,
} from '@/domain/discovery/discoveryLimits';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { ViewportClusterCell } from '@/domain/map/clusters/viewportClusterCells';
import type { ClusterCoverage } from '@/domain/map/data/clusterCoverage';
import type { ViewportSummary } from '@/domain/map/data/coverageFunnel';
import { type MapBounds, mapBoundsToStableKey } from '@/domain/map/mapGeometry';
import type { WatchPlace } from '@/domain/places/watchPlace';
import {
  fetchMapEntitiesInBbox,
  fetchVerifiedPublicWatchPlacesInBbox,
} from '@/services/discovery/places/mapBox';

type ViewportRequest = {
  bbox: MapBounds;
  isCancelled: () => boolean;
  onPlaces: (places: WatchPlace[], isFirstPage: boolean) => void;
};

type ViewportAnswer = { events: DiscoveryEvent[]; summary: ViewportSummary };

async function fetchViewportVerifiedVenues({
  bbox,
  isCancelled,
  onPlaces,
}: ViewportRequest): Promise<ViewportAnswer | null> {
  const limit = DISCOVERY_VERIFIED_VENUE_BBOX_PAGE_SIZE;
  let pages = 0;
  let hasMore = true;
  while (hasMore && pages < DISCOVERY_VERIFIED_VENUE_BBOX_MAX_PAGES) {
    const page = await fetchVerifiedPublicWatchPlacesInBbox({ bbox, limit, offset: pages * limit });
    if (isCancelled()) return null;
    onPlaces(page.rows, pages === 0);
    pages += 1;
    hasMore = page.hasMore;
  }

  const truncated = { places: hasMore, events: false };
  return {
    events: [],
    summary: { source: 'verified_rpc', pages, truncated, totals: { places: null, events: null } },
  };
}

export async function fetchViewportMapEntities(
  request: ViewportRequest & { zoom: number },
): Promise<ViewportAnswer | null> {
  const entities = await fetchMapEntitiesInBbox({ bbox: request.bbox, zoom: request.zoom });
  if (request.isCancelled()) return null;
  if (!entities) return fetchViewportVerifiedVenues(request);

  const { places, events, totals, truncated } = entities;
  request.onPlaces(places, true);
  return { events, summary: { source: 'entities_rpc', pages: 1, totals, truncated } };
}

export async function fetchViewportClusterCells({
  scope,
  zoomBucket,
  bounds,
}: ClusterCoverage): Promise<ViewportClusterCell[] | null> {
  const { data } = await getOrFetch(
    `map:viewport-clusters:${scope}:${zoomBucket}:${mapBoundsToStableKey(bounds)}`,
    () => fetchMapEntitiesInBbox({ bbox: bounds, zoom: zoomBucket }),
    { ttlMs: CACHE_TTL.map, staleTtlMs: 0, shouldCache: (answer) => answer?.mode === 'clusters' },
  );
  return data?.mode === 'clusters' ? data.clusters : null;
}
