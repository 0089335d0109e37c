/*
 * Enriches existing clusters with counts, live signals and pulse fields, without adding, dropping
 * or reordering them. Each exported function hands a callback to one shared helper, which resolves
 * the city key and returns new objects, so the input stays unchanged.
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { sumBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type CityCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

import { globePulseVisualsFromInput } from '../pulse/globePulse';
import type { CityMetrics } from './clusterActivity';
import { filterDiscoveryEventsByCityKey } from './regionInventory';

function extendClusters(
  clusters: readonly CityCluster[],
  fieldsOf: (cluster: CityCluster, cityKey: string) => Partial<CityCluster> | undefined,
): CityCluster[] {
  return clusters.map((cluster) => {
    const cityKey = resolveClusterCityKey(cluster);
    // Spreading undefined adds nothing, so a callback without a result leaves the cluster's other
    // fields as they were.
    return { ...cluster, cityKey, ...fieldsOf(cluster, cityKey) };
  });
}

export function attachGlobeMetricsToClusters(
  clusters: readonly CityCluster[],
  metricsByCity: CityMetrics,
): CityCluster[] {
  return extendClusters(clusters, ({ eventCount, spotCount = 0 }, cityKey) => {
    // Metrics can raise a count but not lower it: 5 and 9 give 9, and so do 9 and 5.
    const metrics = metricsByCity.get(cityKey);
    return (
      metrics && {
        eventCount: Math.max(eventCount, metrics.eventCount),
        spotCount: Math.max(spotCount, metrics.spotCount),
      }
    );
  });
}

export function attachLivePulseSignalsToClusters(
  clusters: readonly CityCluster[],
  events: DiscoveryEvent[],
  nowMs = currentTime(),
): CityCluster[] {
  const startsSoon = ({ startTime }: DiscoveryEvent) => {
    const start = parseInstant(startTime);
    // Both ends are included, so an event that starts exactly now or exactly a day from now
    // counts. One that has already started doesn't.
    return start !== null && start >= nowMs && start <= nowMs + DAY_MS;
  };

  return extendClusters(clusters, (_cluster, cityKey) => {
    // The empty key must be caught here, because the filter returns all events for it, and the
    // cluster would get the totals of all cities.
    const cityEvents = cityKey ? filterDiscoveryEventsByCityKey(events, cityKey) : [];
    if (cityEvents.length === 0) return undefined;
    return {
      rsvpCount: sumBy(cityEvents, ({ goingCount }) => goingCount),
      liveCount: sumBy(cityEvents, ({ hereNowCount = 0 }) => hereNowCount),
      startsSoonCount: cityEvents.filter(startsSoon).length,
    };
  });
}

export function withGlobePulseMetrics(clusters: readonly CityCluster[]): CityCluster[] {
  return extendClusters(clusters, (cluster) => {
    const { pulseScore, pulseLevel, pulseLabel } = globePulseVisualsFromInput(cluster);
    return { pulseScore, pulseLevel, pulseActivityLabel: pulseLabel };
  });
}
