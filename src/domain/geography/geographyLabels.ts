import { t } from '@i18n/i18n';

import type { MaybeText } from '@/core/text/maybeText';
import { isFiniteNumber } from '@/core/values/read';
import { formatMetroLocalAreaLabel } from '@/domain/events/labels/localAreaLabels';
import { isBannedShareLocationLabel } from '@/domain/events/labels/shareLocation';
import { formatProfileLocationForDisplay, NYC_METRO_LABEL } from '@/domain/profile/display/locationLabel';

import { firstNameSegment } from './cityKeyText';
import { NEARBY_RADIUS_METERS } from './location/nearby';

export type DiscoveryGeography = {
  kind: 'distance' | 'neighborhood' | 'borough' | 'metro' | 'venue' | 'city';
  label: string;
  secondary?: string;
};

type GeographyInput = Partial<
  Record<'venueName' | 'neighborhood' | 'borough' | 'cityName' | 'cityKey', MaybeText>
> & {
  physicallyNear?: boolean;
  distanceMeters?: number | null;
  travelModeDiscoveryActive?: boolean;
};

const NYC_BOROUGH_NAMES = ['brooklyn', 'manhattan', 'queens', 'bronx', 'staten island'];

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

/** Empty for a label that would tell the member nothing. */
export function sanitizeDiscoveryGeoLabel(value: MaybeText): string {
  const label = formatProfileLocationForDisplay(value);
  return label !== NYC_METRO_LABEL && isBannedShareLocationLabel(label) ? '' : label;
}

export function shortCityLabel(label: MaybeText): string {
  return beforeComma(sanitizeDiscoveryGeoLabel(label));
}

/** Sections say "near you" only to a member who is really there. */
export function resolveProximitySectionCopyKeys(input: {
  physicallyNearDiscoveryCity?: boolean;
  discoveryCityName?: MaybeText;
}) {
  const mode = input.physicallyNearDiscoveryCity ? ('physical_nearby' as const) : ('discovery_city' as const);
  return { mode, ...SECTION_COPY_KEYS[mode], city: shortCityLabel(input.discoveryCityName) || undefined };
}

function formatDistance(meters: number): string {
  if (meters < 200) return t('common.nearYou');
  const distance =
    meters < 1000
      ? `${Math.round(meters / 10) * 10} m`
      : `${(meters / 1000).toFixed(meters < 10_000 ? 1 : 0)} km`;
  return t('location.place.away', { distance });
}

/** The most precise description there is: a distance, else the neighbourhood, borough, metro or city. */
export function formatDiscoveryGeography(input: GeographyInput): DiscoveryGeography {
  const { distanceMeters: meters } = input;
  const neighborhood = sanitizeDiscoveryGeoLabel(input.neighborhood);
  const borough = sanitizeDiscoveryGeoLabel(input.borough);
  const city = sanitizeDiscoveryGeoLabel(beforeComma(input.cityName ?? ''));
  const venue = sanitizeDiscoveryGeoLabel(input.venueName) || undefined;
  const within = (kind: DiscoveryGeography['kind'], area: string) => ({
    kind,
    label: t('location.place.inArea', { area }),
    secondary: venue,
  });

  if (input.physicallyNear && isFiniteNumber(meters) && meters >= 0 && meters <= NEARBY_RADIUS_METERS) {
    return {
      kind: 'distance',
      label: formatDistance(meters),
      secondary: neighborhood || borough || city || undefined,
    };
  }
  if (neighborhood) return within('neighborhood', neighborhood);
  if (borough || NYC_BOROUGH_NAMES.includes(city.toLowerCase())) return within('borough', borough || city);
  if (city && city !== NYC_METRO_LABEL) {
    return input.travelModeDiscoveryActive
      ? { kind: 'city', label: city, secondary: venue }
      : within('city', city);
  }

  const metro = city || sanitizeDiscoveryGeoLabel(formatMetroLocalAreaLabel(input));
  if (metro) return { kind: 'metro', label: /nyc/i.test(metro) ? NYC_METRO_LABEL : metro, secondary: venue };
  return venue ? { kind: 'venue', label: venue } : { kind: 'city', label: '' };
}
