import { sortByDescending } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type CityCluster, filterValidCityClusters } from '@/domain/map/clusters/mapClusters';
import { buildNeighborhoodClusters } from '@/domain/map/clusters/neighborhoodClusters';
import { filterClustersInBounds, type MapBounds } from '@/domain/map/mapGeometry';
import type { MapLayer } from '@/domain/map/mapLayers';

import type { DiscoveryCityRow } from '../clusters/cityClusters';
import { clusterEnergyScore, sortByActivity } from '../clusters/clusterActivity';
import { buildCountryClustersFromCityClusters } from '../clusters/countryClusters';
import { filterCityClustersForCountry } from '../countries/countryCities';
import { filterClustersForGlobeCityPins, type VisibilityOptions } from './cityVisibility';

const MAX_HOST_CITY_CLUSTERS = 18;

export function selectMapClustersForLayer({
  layer,
  clusters,
  bounds,
  events = [],
  discoveryCities = [],
  userHomeCityKey,
}: VisibilityOptions & {
  layer: MapLayer;
  clusters: CityCluster[];
  bounds?: MapBounds | null;
  events?: DiscoveryEvent[];
  discoveryCities?: readonly DiscoveryCityRow[];
}): CityCluster[] {
  if (layer === 'venue_event_pins') return [];
  if (layer === 'global_city_energy') return buildCountryClustersFromCityClusters(clusters, discoveryCities);

  const inView = filterClustersInBounds(clusters, bounds);
  if (layer === 'host_city_clusters') {
    const visible = filterClustersForGlobeCityPins(inView, { userHomeCityKey });
    return sortByDescending(visible, clusterEnergyScore).slice(0, MAX_HOST_CITY_CLUSTERS);
  }

  const neighborhoods = filterClustersInBounds(buildNeighborhoodClusters(events), bounds);
  return neighborhoods.length > 0 ? neighborhoods : inView.filter((city) => clusterEnergyScore(city) > 0);
}

export function selectCountryCityClusters({
  clusters,
  discoveryCities = [],
  countryName,
}: {
  clusters: readonly CityCluster[];
  discoveryCities?: readonly DiscoveryCityRow[];
  countryName: string;
}): CityCluster[] {
  if (!countryName.trim()) return [];
  return sortByActivity(
    filterCityClustersForCountry(filterValidCityClusters(clusters), countryName, discoveryCities),
  );
}
