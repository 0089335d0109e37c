import { t } from '@i18n/i18n';

import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { buildCityEnergyBubbleContent } from '@/domain/globe/bubbles/energyBubbles';
import { globeClusterBadgeCount } from '@/domain/globe/clusters/clusterActivity';
import { resolveMapClusterCoordinates } from '@/domain/globe/countries/clusterCoordinates';

import type { CityCluster } from '../clusters/mapClusters';
import { freezeMapPinCoordinate } from '../mapCoordinates';
import type { CityMapClusterItem, ClusterMarkerPresentation, ClusterMarkerScope } from './cityPageProtocol';

type ClusterItemOptions = { selectedClusterId?: string | null; scope?: ClusterMarkerScope };

/** How many of the busiest clusters are drawn as cards, and how many show their name. */
const PRESENTATION_RANKS = { city_map: { card: 6, compact: 18 }, country_drill: { card: 3, compact: 10 } };
const ANIMATED_RANKS = 3;

export function resolveClusterMarkerPresentation(
  scope: ClusterMarkerScope,
  index: number,
): ClusterMarkerPresentation {
  const { card, compact } = PRESENTATION_RANKS[scope];
  if (index < card) return 'card';
  return index < compact ? 'compact' : 'dot';
}

export function shouldRenderClusterUnitLine(presentation: ClusterMarkerPresentation): boolean {
  return presentation === 'card';
}

export function toMapboxCityClusterPayload(
  cluster: CityCluster,
  { selectedClusterId, scope = 'city_map', index = 0 }: ClusterItemOptions & { index?: number },
): CityMapClusterItem | null {
  const { name } = localizeCityCluster(cluster);
  const { id, eventCount, spotCount = 0, pulseLevel = 'low', dominantCategory } = cluster;
  const presentation = resolveClusterMarkerPresentation(scope, index);
  const isDot = presentation === 'dot';
  const bubble = buildCityEnergyBubbleContent({
    cityName: name,
    eventCount,
    spotCount,
    pulseLevel,
    dominantCategory,
  });
  const position = resolveMapClusterCoordinates(cluster);
  if (!position || (!isDot && !bubble)) return null;

  const badgeCount = globeClusterBadgeCount(eventCount, spotCount) ?? null;
  const countUnit = (shouldRenderClusterUnitLine(presentation) && bubble?.countUnit) || null;
  const unitKey = countUnit === 'events' ? 'map.bubble.eventUnit' : 'map.bubble.spotUnit';
  const isSelected = id === selectedClusterId;
  const isCard = presentation === 'card';

  return {
    id,
    ...freezeMapPinCoordinate(position),
    name,
    shortCityName: bubble?.shortCityName ?? name,
    badgeCount,
    countUnit,
    countUnitLabel: countUnit && t(unitKey, { count: badgeCount ?? 0 }),
    countLabel: bubble?.countLabel ?? null,
    energyIcon: (!isDot && bubble?.energyIcon) || null,
    sizeTier: (presentation !== 'compact' && bubble?.sizeTier) || 'sm',
    pulseLevel,
    pinState: bubble?.pinState ?? 'empty',
    showLabel: !isDot,
    isSelected,
    animateRing: isCard && pulseLevel === 'hot' && index < ANIMATED_RANKS,
    ringCount: isCard && (pulseLevel === 'hot' || isSelected) ? 1 : 0,
    markerPresentation: presentation,
  };
}

const activityOf = ({ eventCount, spotCount = 0, pulseScore = 0 }: CityCluster) =>
  eventCount + spotCount + pulseScore;

export function toMapboxCityClusterPayloads(
  clusters: readonly CityCluster[],
  options: ClusterItemOptions,
): CityMapClusterItem[] {
  return [...clusters]
    .sort((a, b) => activityOf(b) - activityOf(a))
    .flatMap((cluster, index) => toMapboxCityClusterPayload(cluster, { ...options, index }) ?? []);
}
