/*
 * Turns clusters into globe markers, and map pins into location pins. For a cluster, the pulse
 * visuals are computed first because their level feeds the bubble content, and both then go into
 * one flat record. Clusters without a position or bubble content are left out, while pins are
 * converted one to one. Each cluster marker starts out compact and labelled;
 * applyGlobeMarkerUiState later turns some of them into dots.
 */
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { atLeastZero } from '@/core/values/numbers';
import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import { type CountryCluster, isCountryCluster } from '@/domain/map/clusters/mapClusters';
import type { MapPin, MapPinPulseVisual } from '@/domain/map/pins/mapPin';
import { computeMapPinPulseLevel } from '@/domain/map/pins/pinPulse';
import type { GlobePulseLevel } from '@/domain/pulse/pulseLabels';

import { formatEventsLabel, formatSpotsLabel } from '../bubbles/countLabels';
import {
  type BubbleSizeTier,
  buildGlobeBubbleContent,
  type EnergyBubbleContent,
} from '../bubbles/energyBubbles';
import type { GlobePinState } from '../bubbles/pinState';
import { globeClusterBadgeCount } from '../clusters/clusterActivity';
import { resolveMapClusterCoordinates } from '../countries/clusterCoordinates';
import { globePulseVisualsFromInput, globePulseVisualsFromScore } from '../pulse/globePulse';

export type GlobeMarkerPresentation = 'card' | 'compact' | 'dot';

export type GlobeClusterMarker = MapPinPulseVisual & {
  id: string;
  name: string;
  shortCityName: string;
  accessibilityLabel: string;
  /**
   * For a country cluster without this value, its own name is used, so that its cities can be
   * compared with it.
   */
  country?: string;
  isCountry: boolean;
  lat: number;
  lng: number;
  eventCount: number;
  spotCount: number;
  /**
   * Takes the bubble's count when globeClusterBadgeCount gives none.
   */
  badgeCount: number;
  countUnit: EnergyBubbleContent['countUnit'];
  countLabel: string;
  verifiedHappeningNowCount: number;
  pinState: GlobePinState;
  pulseLevel: GlobePulseLevel;
  pulseScore: number;
  markerPresentation: GlobeMarkerPresentation;
  sizeTier: BubbleSizeTier;
  color: string;
  diameterPx: number;
  glowOpacity: number;
  animateRing: boolean;
  showSoftGlow: boolean;
  showLabel: boolean;
};

export type GlobeLocationPin = MapPinPulseVisual & {
  id: string;
  lat: number;
  lng: number;
  color: string;
  label: string;
};

const BRAND_MINT = '#9BFAD0';
const VERIFIED_RING_PERIOD_MS = 2800;
const DIAMETERS_PX: Record<GlobeMarkerPresentation, number> = { dot: 12, compact: 24, card: 28 };

/**
 * Only a card keeps the diameter it is given, and only above 0. A card with 40 stays at 40, a card
 * with 0 gets 28, and a compact marker gets 24 whatever is passed.
 */
export function globeClusterDiameterPx(
  diameter: number,
  presentation: GlobeMarkerPresentation = 'compact',
): number {
  return presentation === 'card' && diameter > 0 ? diameter : DIAMETERS_PX[presentation];
}

/** A city's bubble shows only a number. This text also says whether it counts events or spots. */
export function describeBubbleCount(bubble: EnergyBubbleContent, isCountry: boolean): string {
  if (isCountry) return bubble.countLabel;
  return bubble.countUnit === 'events' ? formatEventsLabel(bubble.count) : formatSpotsLabel(bubble.count);
}

/**
 * Returns a list of one marker or none, so that flatMap can drop clusters that can't be shown.
 */
function toMarker(cluster: CountryCluster): GlobeClusterMarker[] {
  const { id, name, eventCount, spotCount = 0, pulseScore } = cluster;
  const position = resolveMapClusterCoordinates(cluster);
  // A given score of 0 is still used. Only a missing score makes the visuals depend on the
  // cluster's other values.
  const visuals =
    pulseScore === undefined ? globePulseVisualsFromInput(cluster) : globePulseVisualsFromScore(pulseScore);
  // The cluster's own pulse level wins over the computed one, here and in the record below. The
  // two places must agree, or the bubble would be built for another level than the marker reports.
  const bubble = buildGlobeBubbleContent(cluster, cluster.pulseLevel ?? visuals.pulseLevel);
  if (!position || !bubble) return [];

  const isCountry = isCountryCluster(cluster);
  // A country gets 0 here, so it can't become live and its rings stay off.
  const verifiedHappeningNowCount = isCountry ? 0 : atLeastZero(cluster.verifiedHappeningNowCount);
  // The translated name goes into the accessibility label only. The record keeps the original in
  // `name`, which also serves as the country's name in later comparisons.
  const shownName = isCountry ? translateKnownCopy(name, t) : localizeCityCluster(cluster).name;
  const isLive = verifiedHappeningNowCount > 0;
  // Verified activity gives a city exactly one ring, even if its score alone would give none or
  // several. That ring is animated with a fixed period of 2800 ms.
  const cityRings = isLive ? 1 : visuals.ringCount;

  return [
    {
      id,
      name,
      shortCityName: bubble.shortCityName,
      accessibilityLabel: [shownName, describeBubbleCount(bubble, isCountry)].filter(Boolean).join(', '),
      country: cluster.country ?? (isCountry ? name : undefined),
      isCountry,
      ...position,
      eventCount,
      spotCount,
      badgeCount: globeClusterBadgeCount(eventCount, spotCount) ?? bubble.count,
      countUnit: bubble.countUnit,
      countLabel: bubble.countLabel,
      verifiedHappeningNowCount,
      pinState: bubble.pinState,
      pulseLevel: cluster.pulseLevel ?? visuals.pulseLevel,
      pulseScore: visuals.pulseScore,
      markerPresentation: 'compact',
      sizeTier: isCountry ? 'sm' : bubble.sizeTier,
      color: BRAND_MINT,
      diameterPx: DIAMETERS_PX.compact,
      heat: visuals.heat,
      coreScale: visuals.coreScale,
      glowStrength: visuals.glowStrength,
      glowOpacity: visuals.glowOpacity,
      ringOpacity: visuals.ringOpacity,
      ringCount: isCountry ? 0 : cityRings,
      animateRing: !isCountry && (isLive || visuals.animateRing),
      pulseDurationMs: isLive ? VERIFIED_RING_PERIOD_MS : visuals.ringAnimationSpeedMs,
      showSoftGlow: !isCountry && visuals.showSoftGlow,
      showLabel: true,
    },
  ];
}

export function toGlobeClusterMarkers(clusters: readonly CountryCluster[]): GlobeClusterMarker[] {
  return clusters.flatMap(toMarker);
}

export function toGlobeLocationPins(pins: readonly MapPin[]): GlobeLocationPin[] {
  return pins.map((pin) => {
    const { id, lat, lng, pinAccentHex, venueName } = pin;
    // The visuals are spread first, so the capped ring count below replaces theirs: 3 rings become
    // 1, and 0 stays 0.
    const visuals = computeMapPinPulseLevel(pin);
    return {
      ...visuals,
      id,
      lat,
      lng,
      color: pinAccentHex,
      label: venueName,
      ringCount: Math.min(1, visuals.ringCount),
    };
  });
}
