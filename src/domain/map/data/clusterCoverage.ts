/*
 * Decides whether the clusters already loaded still serve the map or must be loaded again. A
 * coverage records the scope, zoom bucket, box and time of a load, and is compared with the
 * current view. Loading a box wider than the view leaves room to move before the next load.
 */
import type { MapBounds } from '../mapGeometry';

export type ClusterCoverage = { scope: string; zoomBucket: number; bounds: MapBounds; fetchedAt: number };

type ClusterView = { scope: string; zoomBucket: number; bounds: MapBounds | null };

const crossesAntimeridian = ({ west, east }: MapBounds) => west > east;

function grow({ north, south, east, west }: MapBounds, factor: number): MapBounds {
  const height = Math.max(0, north - south) * factor;
  const width = (east - west) * factor;
  return { north: north + height, south: south - height, east: east + width, west: west - width };
}

function contains(outer: MapBounds, inner: MapBounds): boolean {
  // Plain comparisons of longitude don't work across the 180° meridian. Such a box counts as not
  // contained, so a view that crosses it asks for a refresh each time.
  if (crossesAntimeridian(outer) || crossesAntimeridian(inner)) return false;
  return (
    inner.north <= outer.north &&
    inner.south >= outer.south &&
    inner.east <= outer.east &&
    inner.west >= outer.west
  );
}

export function expandClusterViewport(bounds: MapBounds, factor = 0.35): MapBounds {
  // Here east - west is negative, so growing the box would move its sides the wrong way.
  if (crossesAntimeridian(bounds)) return bounds;
  const { north, south, east, west } = grow(bounds, factor);
  return {
    north: Math.min(north, 90),
    south: Math.max(south, -90),
    east: Math.min(east, 180),
    west: Math.max(west, -180),
  };
}

export function isClusterCoverageForScope(
  coverage: ClusterCoverage | null,
  view: ClusterView,
): coverage is ClusterCoverage {
  return coverage?.scope === view.scope && coverage.zoomBucket === view.zoomBucket;
}

export function clusterCoverageIncludesView(coverage: ClusterCoverage | null, view: ClusterView): boolean {
  return (
    isClusterCoverageForScope(coverage, view) &&
    view.bounds !== null &&
    contains(coverage.bounds, view.bounds)
  );
}

export function shouldRefreshClusterCoverage(
  coverage: ClusterCoverage | null,
  view: ClusterView,
  now: number,
  ttlMs: number,
): boolean {
  if (!view.bounds) return false;
  // The null test also narrows the type for the lines below, since clusterCoverageIncludesView
  // returns a plain boolean.
  if (!coverage || !clusterCoverageIncludesView(coverage, view)) return true;
  // A negative factor shrinks the box, so the refresh starts before the view reaches the edge: a
  // box from 0 to 20 counts only from 2 to 18.
  return now - coverage.fetchedAt >= ttlMs || !contains(grow(coverage.bounds, -0.1), view.bounds);
}
