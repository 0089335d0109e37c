/*
 * Supplies cluster counts for the visible area, or null when no held answer fits it. A ref records
 * the coverage requested last, and the state holds the coverage that was answered with its cells.
 * The effect checks the ref to decide on a request, and the render checks the state.
 */
import { useEffect, useRef, useState } from 'react';

import { CACHE_TTL } from '@/core/cache/cacheKeys';
import type { ViewportClusterCell } from '@/domain/map/clusters/viewportClusterCells';
import {
  type ClusterCoverage,
  expandClusterViewport,
  isClusterCoverageForScope,
  shouldRefreshClusterCoverage,
} from '@/domain/map/data/clusterCoverage';
import type { MapBounds } from '@/domain/map/mapGeometry';
import { fetchViewportClusterCells } from '@/services/map/viewportEntities';

/** The counts are requested with a margin around the view, so that a small pan needs no new request. */
export function useViewportClusterCells(
  scope: string,
  bounds: MapBounds | null,
  zoom: number,
): ViewportClusterCell[] | null {
  const [held, setHeld] = useState<{ coverage: ClusterCoverage; cells: ViewportClusterCell[] } | null>(null);
  const latest = useRef<ClusterCoverage | null>(null);
  // Zooms 11.2 and 11.9 both give 11, so zooming between them doesn't rerun the effect by itself.
  const zoomBucket = Math.floor(zoom);

  useEffect(() => {
    const now = Date.now();
    if (
      !bounds ||
      !shouldRefreshClusterCoverage(latest.current, { scope, zoomBucket, bounds }, now, CACHE_TTL.map)
    )
      return;

    const coverage = { scope, zoomBucket, bounds: expandClusterViewport(bounds), fetchedAt: now };
    // Set before the answer arrives, so that moves during the request are compared with it and
    // needn't start another.
    latest.current = coverage;
    void fetchViewportClusterCells(coverage)
      .catch(() => null)
      .then((cells) => {
        // The comparison is by object identity. An answer to a request that a newer one has
        // replaced is dropped.
        if (latest.current !== coverage) return;
        // After a failure the ref is cleared, so the next change of scope, bounds or bucket can
        // request again. Earlier cells stay held.
        if (cells) setHeld({ coverage, cells });
        else latest.current = null;
      });
  }, [scope, bounds, zoomBucket]);

  return bounds && held && isClusterCoverageForScope(held.coverage, { scope, zoomBucket, bounds })
    ? held.cells
    : null;
}
