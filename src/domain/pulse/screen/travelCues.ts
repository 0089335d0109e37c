/*
 * Holds small, independent rules for what the screen offers and says in travel mode or in a city
 * with little going on. Each one decides from its arguments and returns a plain value, with null
 * where nothing should be shown.
 */
import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import { isPhysicallyNearDiscoveryAnchor } from '@/domain/geography/location/nearby';

import type { PulseTabKey } from '../pulseTabs';

/**
 * The button of an empty tab opens the map. In travel mode, it opens the events instead, because the member may still
 * be far from the trip's city.
 */
export function resolvePulseEmptyActions({ travelModeEnabled }: { travelModeEnabled: boolean }) {
  return { primaryAction: travelModeEnabled ? 'explore_events' : 'explore_map' } as const;
}

export function resolvePulseTravelTrendChip(input: {
  travelModeEnabled: boolean;
  selectedFilter: PulseTabKey;
  hasProvenTravelTrend: boolean;
  cityLabel: MaybeText;
}) {
  // Without a usable city name the chip stays hidden, even if all the other conditions hold.
  const city = firstNameSegment(input.cityLabel);
  const isShown = input.travelModeEnabled && input.selectedFilter === 'nearby' && input.hasProvenTravelTrend;
  return isShown && city ? ({ labelKey: 'trendingIn', city } as const) : null;
}

/**
 * Any signal hides the message. With no signals and no events it appears only in travel mode; with
 * no signals but at least one event it appears in either mode.
 */
export function resolvePulseSparseMarketFallback(input: {
  pulseSignalCount: number;
  destinationEventCount: number;
  travelModeEnabled: boolean;
  cityName: MaybeText;
}): { title: string; body: string } | null {
  if (input.pulseSignalCount > 0 || (input.destinationEventCount === 0 && !input.travelModeEnabled))
    return null;

  // An empty name is replaced as well as a missing one, so the title is never left with a gap.
  const city = firstNameSegment(input.cityName) || t('pulse.sparseMarket.thisCity');
  return { title: t('pulse.sparseMarket.title', { city }), body: t('pulse.sparseMarket.body') };
}

/**
 * Outside travel mode the answer is true without a check of the location. The remaining fields
 * take their type from the location check itself, so the two stay in step.
 */
export function resolvePulsePhysicallyNearDestination({
  travelModeEnabled,
  ...proximity
}: { travelModeEnabled: boolean } & Parameters<typeof isPhysicallyNearDiscoveryAnchor>[0]): boolean {
  return !travelModeEnabled || isPhysicallyNearDiscoveryAnchor(proximity);
}
