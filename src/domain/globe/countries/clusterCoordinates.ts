/*
 * Decides where a cluster sits: at the known centre of its city if there is one, otherwise at its
 * own coordinates.
 */
import type { LatLng } from '@/core/geo/distance';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import {
  AREA_CLUSTER_PREFIX,
  type CityCluster,
  isCountryCluster,
  isViewportMapClusterId,
  resolveClusterCityKey,
} from '@/domain/map/clusters/mapClusters';
import { readLatLngTuple } from '@/domain/map/mapCoordinates';

function findCityCenter(cluster: CityCluster): LatLng | undefined {
  const { id, name } = cluster;
  // These clusters don't stand for a single city, so a centre found by their name or key could
  // move them to the wrong place.
  if (isCountryCluster(cluster) || isViewportMapClusterId(id) || id.startsWith(AREA_CLUSTER_PREFIX))
    return undefined;

  const key = resolveClusterCityKey(cluster);
  return resolveHostCityCenter(
    key ? (resolveBackendCityKey(key) ?? key) : resolveBackendCityKeyFromName(name),
  );
}

export function resolveMapClusterCoordinates(cluster: CityCluster): LatLng | null {
  return findCityCenter(cluster) ?? readLatLngTuple(cluster.coordinates);
}
