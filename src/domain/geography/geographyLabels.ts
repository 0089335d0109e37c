import type { MaybeText } from '@/core/text/maybeText';
import { isBannedShareLocationLabel } from '@/domain/events/labels/shareLocation';
import { formatProfileLocationForDisplay, NYC_METRO_LABEL } from '@/domain/profile/display/locationLabel';

import { firstNameSegment } from './cityKeyText';

const SECTION_COPY_KEYS = {
  discovery_city: {
    eventsSectionKey: 'home.eventsInCitySection',
    freeSectionKey: 'home.freeInCitySection',
    curatedListsKey: 'curatedLists.homeSectionTitleInCity',
    pulseSubtitleKey: 'pulse.tabs.travel.subtitle',
    pulseLiveAroundKey: 'pulse.tabs.travel.liveAroundTitle',
    pulseHeatingKey: 'pulse.tabs.travel.heatingTitle',
    liveNearbyPillKey: 'pulse.tabs.travel.liveInCityPill',
    trendingSectionKey: 'home.trendingInCitySection',
  },
  physical_nearby: {
    eventsSectionKey: 'home.eventsNearYouSection',
    freeSectionKey: 'home.freeNearYouSection',
    curatedListsKey: 'curatedLists.homeSectionTitle',
    pulseSubtitleKey: 'pulse.tabs.nearby.subtitle',
    pulseLiveAroundKey: 'pulse.tabs.nearby.liveAroundTitle',
    pulseHeatingKey: 'pulse.tabs.trending.liveAroundTitle',
    liveNearbyPillKey: 'pulse.liveNearbyPill',
    trendingSectionKey: 'home.trendingNearYouSection',
  },
} as const;

const beforeComma = (label: string) => firstNameSegment(label) || label;

export function sanitizeDiscoveryGeoLabel(value: MaybeText): string {
  const label = formatProfileLocationForDisplay(value);
  return label !== NYC_METRO_LABEL && isBannedShareLocationLabel(label) ? '' : label;
}

export function shortCityLabel(label: MaybeText): string {
  return beforeComma(sanitizeDiscoveryGeoLabel(label));
}

export function resolveProximitySectionCopyKeys(input: {
  physicallyNearDiscoveryCity?: boolean;
  discoveryCityName?: MaybeText;
}) {
  const mode = input.physicallyNearDiscoveryCity ? ('physical_nearby' as const) : ('discovery_city' as const);
  return { mode, ...SECTION_COPY_KEYS[mode], city: shortCityLabel(input.discoveryCityName) || undefined };
}
