/*
 * Turns city counts into map markers for the globe, by one of two routes. The hierarchy route
 * starts from the backend's map points, adds cities known just from metrics and discovery rows,
 * raises counts to those of the metrics, and works out the pulse last, because it is derived from
 * the finished cluster. The other route counts the events and spots that are already loaded. Both
 * leave out a city without a usable position, and both create their clusters through the same
 * factory, so ids and defaults agree.
 */
import type { LatLng } from '@/core/geo/distance';
import { firstNonBlank, trimToEmpty } from '@/core/text/trim';
import { groupBy, isPresent, sortByDescending, sumBy, unique } from '@/core/values/lists';
import type { GlobalCityMapPoint } from '@/domain/discovery/inventory/globalInventory';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { titleCaseCityKey } from '@/domain/geography/cityKeyText';
import { toFinitePosition } from '@/domain/geography/mappablePosition';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';
import { CITY_CLUSTER_PREFIX, type CityCluster } from '@/domain/map/clusters/mapClusters';
import { readLatLngTuple } from '@/domain/map/mapCoordinates';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { type CityMetrics, countActivity, sortByActivity } from './clusterActivity';
import { attachGlobeMetricsToClusters, withGlobePulseMetrics } from './clusterMetrics';

export type DiscoveryCityRow = {
  cityKey: string;
  displayName: string;
  country: string | null;
  lat: number;
  lng: number;
};

/**
 * The name is required because the factory has no default for it.
 */
type CityFields = Pick<CityCluster, 'name'> & Partial<CityCluster>;

export const NEUTRAL_CATEGORY = 'community';

/**
 * If two rows share a key, the later one wins. Row keys are taken as they are, without trimming.
 */
const indexByCityKey = (rows: readonly DiscoveryCityRow[]) => new Map(rows.map((row) => [row.cityKey, row]));

/**
 * The caller's fields are spread last, so they replace the zero counts and the neutral category. A
 * field passed as undefined would replace its default too.
 */
export function createCityCluster(cityKey: string, { lat, lng }: LatLng, fields: CityFields): CityCluster {
  return {
    id: CITY_CLUSTER_PREFIX + cityKey,
    cityKey,
    coordinates: [lat, lng],
    eventCount: 0,
    spotCount: 0,
    dominantCategory: NEUTRAL_CATEGORY,
    ...fields,
  };
}

/** The backend counted no events and no spots in the city. No other source may replace this result. */
export function hasAuthoritativeZeroEventCount(point: GlobalCityMapPoint): boolean {
  // A zero with eventsCountKnown false only means that the count isn't known, so it doesn't rule
  // the city out. One or more spots also keep the city.
  return point.eventsCountKnown && point.eventsCount === 0 && point.watchSpotsCount <= 0;
}

function resolveGlobalCityDisplayName(
  cityKey: string,
  point: GlobalCityMapPoint,
  row?: DiscoveryCityRow,
): string {
  // The point's name goes before the row's. The caller has already rejected blank keys, so the key
  // can serve as the last resort.
  return firstNonBlank(point.city, row?.displayName) ?? titleCaseCityKey(cityKey);
}

export function buildCityClustersFromGlobalMapPoints(input: {
  points: readonly GlobalCityMapPoint[];
  discoveryCities: readonly DiscoveryCityRow[];
}): CityCluster[] {
  const rows = indexByCityKey(input.discoveryCities);
  const clusters = input.points.flatMap((point) => {
    const cityKey = point.cityKey.trim();
    // A host city is listed even with both counts at 0, as long as that zero isn't authoritative.
    // With eventsCount 0, eventsCountKnown false and isWorldCupHost true, the city gets a marker
    // with 0 events.
    const isListed = point.watchSpotsCount > 0 || point.eventsCount > 0 || point.isWorldCupHost;
    if (!cityKey || !isListed || hasAuthoritativeZeroEventCount(point)) return [];

    const row = rows.get(cityKey);
    // The known centre of a host city takes precedence, so its marker doesn't depend on the
    // coordinates in the data. Then come the point's own position and the discovery row's.
    const position =
      resolveHostCityCenter(cityKey) ??
      toFinitePosition({ lat: point.latitude, lng: point.longitude }) ??
      toFinitePosition(row);
    if (!position) return [];

    return createCityCluster(cityKey, position, {
      name: resolveGlobalCityDisplayName(cityKey, point, row),
      country: point.country ?? row?.country ?? undefined,
      eventCount: point.eventsCount,
      spotCount: point.watchSpotsCount,
    });
  });
  return sortByActivity(clusters);
}

export function mergeCityClustersWithActivitySummary(input: {
  clusters: readonly CityCluster[];
  metricsByCity: CityMetrics;
  discoveryCities: readonly DiscoveryCityRow[];
}): CityCluster[] {
  const byKey = new Map<string, CityCluster>();
  // Existing clusters go in first and keep their place: a row is used later only for a city that
  // has none. A cluster without a key is dropped, and of two with the same key the last stays.
  for (const cluster of input.clusters) if (cluster.cityKey) byKey.set(cluster.cityKey, cluster);

  for (const row of input.discoveryCities) {
    const metrics = input.metricsByCity.get(row.cityKey);
    const position = toFinitePosition(row);
    // Metrics alone can't add a city, since the name and the position come from its row. The key
    // check also makes the first of two added rows with the same key win.
    if (!metrics || countActivity(metrics) === 0 || !position || byKey.has(row.cityKey)) continue;
    const fields = { name: row.displayName, country: row.country ?? undefined, ...metrics };
    byKey.set(row.cityKey, createCityCluster(row.cityKey, position, fields));
  }
  return sortByActivity(byKey.values());
}

/** Empty until the backend's city counts have loaded. Until then, the caller counts the events that it has loaded. */
export function buildGlobeHierarchyClusters({
  globalCityMapPoints: points,
  hostCityGlobeMetrics: metrics,
  discoveryCities = [],
}: {
  globalCityMapPoints: readonly GlobalCityMapPoint[];
  hostCityGlobeMetrics: CityMetrics;
  discoveryCities?: readonly DiscoveryCityRow[];
}): CityCluster[] {
  // The metrics of these cities are kept from the merge, which would otherwise add them back
  // through their discovery rows. A city with a known count of 0 but 9 events in the metrics
  // therefore stays hidden.
  const emptyCities = new Set(points.filter(hasAuthoritativeZeroEventCount).map(({ cityKey }) => cityKey));
  const clusters = mergeCityClustersWithActivitySummary({
    clusters: buildCityClustersFromGlobalMapPoints({ points, discoveryCities }),
    metricsByCity: new Map([...metrics].filter(([cityKey]) => !emptyCities.has(cityKey))),
    discoveryCities,
  });
  // The unfiltered metrics do no harm here, because this step changes existing clusters and adds
  // none. The pulse must come after it, or it would be based on the counts before they were
  // raised.
  return withGlobePulseMetrics(attachGlobeMetricsToClusters(clusters, metrics));
}

export function dominantCategoryFromEvents(events: readonly DiscoveryEvent[]): string {
  const groups = groupBy(events, ({ category }) => category);
  // The categories food, music, music form groups of 1 and 2, so the result is music. Without
  // events there is no group, and the neutral category is used.
  return sortByDescending(groups, ([, members]) => members.length)[0]?.[0] ?? NEUTRAL_CATEGORY;
}

export function meanPosition(
  events: readonly DiscoveryEvent[],
  spots: readonly WatchPlace[],
): LatLng | undefined {
  // Each event and each spot with a readable position weighs the same. Positions (10, 20) and (30,
  // 40) give (20, 30).
  const samples = [
    ...events.map(({ venue }) => readLatLngTuple(venue.location.coordinates)),
    ...spots.map(toFinitePosition),
  ].filter(isPresent);
  // Without this check, the division by 0 would give NaN coordinates.
  if (samples.length === 0) return undefined;
  return {
    lat: sumBy(samples, ({ lat }) => lat) / samples.length,
    lng: sumBy(samples, ({ lng }) => lng) / samples.length,
  };
}

export function buildCityClustersFromDiscoveryData(input: {
  events: readonly DiscoveryEvent[];
  spots: readonly WatchPlace[];
  discoveryCities: readonly DiscoveryCityRow[];
}): CityCluster[] {
  const rows = indexByCityKey(input.discoveryCities);
  const eventsByCity = groupBy(input.events, ({ cityKey }) => trimToEmpty(cityKey));
  const spotsByCity = groupBy(input.spots, ({ cityKey }) => trimToEmpty(cityKey));
  // The union keeps cities that have only events or only spots. Items with a blank key are grouped
  // under the empty string, which the filter removes.
  const cityKeys = unique([...eventsByCity.keys(), ...spotsByCity.keys()]).filter(Boolean);

  const clusters = cityKeys.flatMap((cityKey) => {
    const row = rows.get(cityKey);
    const events = eventsByCity.get(cityKey) ?? [];
    const spots = spotsByCity.get(cityKey) ?? [];
    // The average moves as more items load, so it is used only if neither a host centre nor a row
    // gives a fixed position.
    const position = resolveHostCityCenter(cityKey) ?? toFinitePosition(row) ?? meanPosition(events, spots);
    if (!position) return [];

    const names = [
      ...spots.map(({ cityName }) => cityName),
      ...events.map(({ venue }) => venue.location.city),
    ];
    return createCityCluster(cityKey, position, {
      name: firstNonBlank(row?.displayName, ...names) ?? cityKey,
      country: row?.country ?? undefined,
      eventCount: events.length,
      spotCount: spots.length,
      dominantCategory: dominantCategoryFromEvents(events),
    });
  });
  return sortByActivity(clusters);
}
