/*
 * Words the preview of a map region according to its number of upcoming events, and brings a
 * selected cluster and its counts up to date. The number picks one of four levels: 0, 1 to 2, 3 to
 * 9, and 10 or more. The live pulse label only adjusts the status text on the two upper levels, so
 * a loud label can't make an empty region look busy.
 */
import { t } from '@i18n/i18n';

import { atLeastZero } from '@/core/values/numbers';
import { type CityCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';
import type { PulseLabel } from '@/domain/pulse/pulseLabels';

import type { CityMetrics } from '../clusters/clusterActivity';

export type MapScenePreviewSummary = {
  headline: string;
  pulseDisplay: string;
  pulseEmphasized: boolean;
  showPopularNow: boolean;
  emptyHint?: string;
};

const PICKING_UP_FROM = 3;
const LOTS_HAPPENING_FROM = 10;
const POPULAR_CATEGORY_FROM = 2;
const LOUD_LABELS: readonly PulseLabel[] = ['busy', 'hot', 'popping'];
/**
 * Shared by the two lower levels, which also add an `emptyHint`.
 */
const UNDERSTATED = { pulseEmphasized: false, showPopularNow: false };

/**
 * The regional text brings its own article, so a name that already has one needs the other text:
 * "Bay" gives "The Bay is picking up", and "the Bay" stays as it is. A blank name becomes "This
 * scene".
 */
export function formatRegionPickingUpHeadline(regionName: string): string {
  const name = regionName.trim();
  if (!name) return t('map.scenePreview.pickingUp', { name: t('map.scenePreview.thisScene') });
  return t(/^the\s/i.test(name) ? 'map.scenePreview.pickingUp' : 'map.scenePreview.regionPickingUp', {
    name,
  });
}

export function buildMapScenePreviewSummary({
  regionName,
  upcomingEvents,
  dominantCategoryEventCount = 0,
  livePulseLabel = 'quiet',
}: {
  regionName: string;
  upcomingEvents: number;
  dominantCategoryEventCount?: number;
  livePulseLabel?: PulseLabel;
}): MapScenePreviewSummary {
  const name = regionName.trim() || t('map.scenePreview.thisScene');
  // Rounds down before the levels are chosen, so 0.5 counts as nothing upcoming and 2.9 as 2.
  const count = Math.floor(atLeastZero(upcomingEvents));

  if (count === 0) {
    return {
      ...UNDERSTATED,
      headline: t('map.scenePreview.nothingUpcoming'),
      pulseDisplay: t('pulseMap.status.quiet'),
      emptyHint: t('map.scenePreview.moreEventsComing'),
    };
  }
  if (count < PICKING_UP_FROM) {
    return {
      ...UNDERSTATED,
      headline: t('map.scenePreview.fewThingsComing'),
      pulseDisplay: t('map.scenePreview.lowActivity'),
      emptyHint: t('map.scenePreview.addingAround', { name }),
    };
  }

  const emphasis = {
    pulseEmphasized: true,
    showPopularNow: dominantCategoryEventCount >= POPULAR_CATEGORY_FROM,
  };
  // Passes the raw `regionName`, because the formatter has to handle a blank name itself to choose
  // the text without an extra article.
  if (count < LOTS_HAPPENING_FROM) {
    return {
      ...emphasis,
      headline: formatRegionPickingUpHeadline(regionName),
      pulseDisplay: t(livePulseLabel === 'quiet' ? 'map.scenePreview.lowActivity' : 'pulseMap.status.active'),
    };
  }
  // From 10 events on, even a "quiet" label is shown as active, and the labels in `LOUD_LABELS` as
  // hot.
  return {
    ...emphasis,
    headline: t('map.scenePreview.lotsHappening', { name }),
    pulseDisplay: t(LOUD_LABELS.includes(livePulseLabel) ? 'pulseMap.status.hot' : 'pulseMap.status.active'),
  };
}

/** The selected cluster may be outdated, so this returns the same city from the current clusters. */
export function resolveCurrentRegionCluster(
  selected: CityCluster,
  clusters: readonly CityCluster[],
): CityCluster {
  // Keys are compared without regard to case, and a match by id or by key is enough. If the city
  // has left the list, the caller gets the selected cluster back.
  const keyOf = (cluster: CityCluster) => resolveClusterCityKey(cluster).toLowerCase();
  return (
    clusters.find((cluster) => cluster.id === selected.id || keyOf(cluster) === keyOf(selected)) ?? selected
  );
}

/**
 * Takes the higher value for events and for spots separately. `source` says whether metrics exist
 * for this city and, if not, whether the cluster has a pulse score. It doesn't say which side
 * supplied the higher count.
 */
export function resolveCanonicalRegionMetrics(cluster: CityCluster, metricsByCity?: CityMetrics) {
  const cityKey = resolveClusterCityKey(cluster);
  const metrics = metricsByCity?.get(cityKey);
  const ownSource = cluster.pulseScore === undefined ? 'discovery_cluster' : 'global_city_map_points';
  return {
    cityKey,
    eventCount: Math.max(cluster.eventCount, metrics?.eventCount ?? 0),
    spotCount: Math.max(cluster.spotCount ?? 0, metrics?.spotCount ?? 0),
    source: metrics ? 'host_city_globe_metrics' : ownSource,
  } as const;
}
