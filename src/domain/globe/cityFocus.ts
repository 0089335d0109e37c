/*
 * Connects cities with their clusters on the globe and prepares the move to a city's local map. A
 * city can be found by key or name, or by its distance from the middle of the view. Both ways into
 * the local map build the same drill target, which needs a backend city key; without one the
 * result is null. Cluster coordinates are latitude first, while the map's centre is longitude
 * first, so the order has to be swapped between them.
 */
import type { LatLng } from '@/core/geo/distance';
import { sortByDescending } from '@/core/values/lists';
import { normalizeCityKey } from '@/domain/geography/cityKeyText';
import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { toFinitePosition } from '@/domain/geography/mappablePosition';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import {
  CITY_CLUSTER_PREFIX,
  type CityCluster,
  isCountryCluster,
  resolveClusterCityKey,
} from '@/domain/map/clusters/mapClusters';
import type { LngLatTuple } from '@/domain/map/mapCoordinates';
import {
  isInMapBounds,
  type MapCameraChange,
  type MapRegion,
  zoomToRegionCenter,
} from '@/domain/map/mapGeometry';
import { getMapLayerForZoom, isVenueEventPinLayer } from '@/domain/map/mapLayers';

import { countActivity } from './clusters/clusterActivity';
import { resolveGlobeCityKey } from './selection/cityVisibility';

export type CityFocusTarget = {
  cityKey: string;
  name: string;
  lat?: number;
  lng?: number;
  strictCityKey?: boolean;
};

/** The city whose local map opens. */
export type MapDrillTarget = {
  backendCityKey: string;
  cityName: string;
  expectedEventCount: number;
  expectedSpotCount: number;
};

export type ExploreCityPlan = {
  zoomLevel: 'local';
  drillTarget: MapDrillTarget;
  flyRegion: MapRegion;
  center: LngLatTuple;
  backendCityKey: string;
  cityName: string;
};

const EXPLORE_ZOOM = 12;

/**
 * The target's own position wins if it is valid. After that come the centre of the supported city
 * and the centre of the host city.
 */
export function resolveGlobeCityFocusCoords(target: CityFocusTarget): LatLng | undefined {
  return (
    toFinitePosition(target) ??
    getSupportedDiscoveryCity(target.cityKey)?.center ??
    resolveHostCityCenter(target.cityKey)
  );
}

export function matchGlobeClusterForCityFocus(
  clusters: readonly CityCluster[],
  target: CityFocusTarget,
): CityCluster | undefined {
  const key = normalizeCityKey(target.cityKey);
  const name = target.name.trim().toLowerCase();
  const byKey = clusters.find(
    (cluster) =>
      normalizeCityKey(resolveClusterCityKey(cluster)) === key ||
      cluster.id.toLowerCase() === CITY_CLUSTER_PREFIX + key,
  );
  // With strictCityKey, a key that isn't found gives no cluster, rather than one that merely has a
  // similar name.
  if (byKey || target.strictCityKey || !name) return byKey;

  // An equal name is searched for in all clusters before a partial one. So "York" finds the
  // cluster "York" even if "New York" comes earlier in the list.
  return (
    clusters.find((cluster) => cluster.name.trim().toLowerCase() === name) ??
    clusters.find((cluster) => cluster.name.toLowerCase().includes(name))
  );
}

function toDrillTarget(cluster: CityCluster): MapDrillTarget | null {
  const backendCityKey = resolveGlobeCityKey(cluster);
  if (!backendCityKey) return null;
  return {
    backendCityKey,
    cityName: cluster.name,
    expectedEventCount: cluster.eventCount,
    expectedSpotCount: cluster.spotCount ?? 0,
  };
}

/** Chooses the city with events or places that is nearest to the middle of the view. */
export function resolveViewportCityDrillTarget(
  { zoom, bounds, center: [centerLng, centerLat] }: MapCameraChange,
  clusters: readonly CityCluster[],
): MapDrillTarget | null {
  // Further out, where venue pins aren't shown, no city is chosen.
  if (!isVenueEventPinLayer(getMapLayerForZoom(zoom))) return null;

  const inView = clusters.filter(
    (city) =>
      !isCountryCluster(city) && countActivity(city) > 0 && isInMapBounds(...city.coordinates, bounds),
  );
  // The distance is negated, so the descending sort puts the nearest city first. It is measured in
  // degrees and serves just to rank the cities.
  const [nearest] = sortByDescending(
    inView,
    ({ coordinates: [lat, lng] }) => -Math.hypot(lat - centerLat, lng - centerLng),
  );
  // If the nearest city has no key, the result is null; the next nearest isn't tried.
  return nearest ? toDrillTarget(nearest) : null;
}

export function planExploreCityLocalMap(cluster: CityCluster): ExploreCityPlan | null {
  const [lat, lng] = cluster.coordinates;
  const drillTarget = toDrillTarget(cluster);
  // Stops before a camera move is planned if the city has no key or its position isn't valid.
  if (!drillTarget || !toFinitePosition({ lat, lng })) return null;
  return {
    zoomLevel: 'local',
    drillTarget,
    flyRegion: zoomToRegionCenter(lat, lng, EXPLORE_ZOOM),
    center: [lng, lat],
    backendCityKey: drillTarget.backendCityKey,
    cityName: drillTarget.cityName,
  };
}
