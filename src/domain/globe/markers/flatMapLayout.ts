/*
 * Lays out markers on a flat map of a given size. The most active clusters come first, so when two
 * pills would overlap, the busier one keeps its place. A cluster without a position or bubble
 * content ends up in neither list.
 */
import { sortByDescending } from '@/core/values/lists';
import type { CountryCluster } from '@/domain/map/clusters/mapClusters';
import { isCountryCluster } from '@/domain/map/clusters/mapClusters';

import { buildGlobeBubbleContent } from '../bubbles/energyBubbles';
import { countActivity } from '../clusters/clusterActivity';
import { resolveMapClusterCoordinates } from '../countries/clusterCoordinates';
import { describeBubbleCount } from './globeMarkers';

export type FlatMarker = { cluster: CountryCluster; name: string; countText: string; x: number; y: number };

/** The maximum size of a marker's pill. */
export const FLAT_PILL = { width: 112, height: 52 };

/**
 * Two pills overlap only if they are too close on both axes. At exactly 112 apart in x they just
 * touch, which is allowed.
 */
const overlaps = (a: FlatMarker, b: FlatMarker) =>
  Math.abs(a.x - b.x) < FLAT_PILL.width && Math.abs(a.y - b.y) < FLAT_PILL.height;

/** A pill that would be covered or cut off is returned in `crowded`. The caller lists it below the map. */
export function layOutFlatMarkers(
  clusters: readonly CountryCluster[],
  { width, height }: { width: number; height: number },
): { placed: FlatMarker[]; crowded: FlatMarker[] } {
  const placed: FlatMarker[] = [];
  const crowded: FlatMarker[] = [];

  for (const cluster of sortByDescending(clusters, countActivity)) {
    const position = resolveMapClusterCoordinates(cluster);
    const bubble = buildGlobeBubbleContent(cluster);
    if (!position || !bubble) continue;

    // Degrees map evenly to the size: at 360 by 180, longitude 20 gives x 200 and latitude 10
    // gives y 80.
    const marker = {
      cluster,
      name: bubble.shortCityName,
      countText: describeBubbleCount(bubble, isCountryCluster(cluster)),
      x: ((position.lng + 180) / 360) * width,
      y: ((90 - position.lat) / 180) * height,
    };
    // The pill extends right and down from x and y, so only those two edges can be cut off.
    const fits = marker.x + FLAT_PILL.width <= width && marker.y + FLAT_PILL.height <= height;
    (fits && !placed.some((other) => overlaps(marker, other)) ? placed : crowded).push(marker);
  }
  return { placed, crowded };
}
