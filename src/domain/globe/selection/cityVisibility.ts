import { trimToUndefined } from '@/core/text/trim';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { isSupportedCatalogOnlyCity } from '@/domain/geography/cityMarketType';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { isWorldCup2026HostCity } from '@/domain/geography/hostCityKeys';
import { type CityCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

type CityVisibilityInput = {
  cityKey: string;
  isWorldCupHost?: boolean;
  isUserHomeCity: boolean;
  watchSpotCount: number;
  eventCount: number;
  liveSignalCount?: number;
};

export type VisibilityOptions = { userHomeCityKey?: string | null };

/** A city is shown if it reaches any of these values. */
type Thresholds = { watchSpots: number; events: number; liveSignals: number };

export const CITY_GLOBE_VISIBILITY_THRESHOLDS: Thresholds = { watchSpots: 100, events: 40, liveSignals: 5 };

function isVisible(city: CityVisibilityInput, { watchSpots, events, liveSignals }: Thresholds): boolean {
  return (
    city.isWorldCupHost === true ||
    isWorldCup2026HostCity(city.cityKey) ||
    city.isUserHomeCity ||
    city.watchSpotCount >= watchSpots ||
    city.eventCount >= events ||
    (city.liveSignalCount ?? 0) >= liveSignals
  );
}

export const showCityOnGlobe = (city: CityVisibilityInput) =>
  isVisible(city, CITY_GLOBE_VISIBILITY_THRESHOLDS);

function toVisibilityInput(
  cluster: CityCluster,
  { userHomeCityKey }: VisibilityOptions,
): CityVisibilityInput {
  const cityKey = cluster.cityKey ?? cluster.id;
  return {
    cityKey,
    isUserHomeCity: cityKey !== '' && userHomeCityKey?.trim() === cityKey,
    watchSpotCount: cluster.spotCount ?? 0,
    eventCount: cluster.eventCount,
    liveSignalCount: cluster.liveCount,
  };
}

export function clusterMatchesGlobeVisibility(
  cluster: CityCluster,
  options: VisibilityOptions = {},
): boolean {
  return showCityOnGlobe(toVisibilityInput(cluster, options));
}

export function filterClustersForGlobeCityPins(
  clusters: readonly CityCluster[],
  options: VisibilityOptions = {},
) {
  return clusters.filter((cluster) => clusterMatchesGlobeVisibility(cluster, options));
}

export function shouldIncludeCityInGlobeSurface(city: SupportedCity): boolean {
  return city.surface !== 'metro_child' && !isSupportedCatalogOnlyCity(city);
}

export function resolveGlobeCityKey(cluster: Pick<CityCluster, 'id' | 'cityKey'>): string {
  const key = resolveClusterCityKey({ id: cluster.id, cityKey: trimToUndefined(cluster.cityKey) });
  return resolveBackendCityKey(key) ?? key;
}
