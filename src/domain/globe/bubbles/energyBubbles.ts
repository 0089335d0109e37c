/*
 * Builds the content of a map bubble for a city or a country: its short name, count, label, icon,
 * size and pin state. A cluster from the globe is first sorted into country or city and then
 * passed to the builder for that kind; city bubbles can also be built directly. Each builder
 * chooses one count to show, takes the size from it, and works out the pin state before the label,
 * because the label depends on that state. Null means that no bubble is to be drawn.
 */
import { t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { localizeCityCluster } from '@/domain/geography/localizedCityNames';
import {
  type CountryCluster,
  isCountryCluster,
  resolveClusterCityKey,
} from '@/domain/map/clusters/mapClusters';
import type { GlobePulseLevel } from '@/domain/pulse/pulseLabels';

import { isNorthAmericaLiveCountryName } from '../countries/countryAnchors';
import { shortenCityLabel } from './bubbleNames';
import {
  type EnergyCount,
  formatCitiesLabel,
  formatCompactCount,
  resolveCityEnergyCount,
} from './countLabels';
import { resolveEnergyIcon } from './markerIcons';
import {
  formatGlobeCountLabel,
  type GlobePinState,
  LIVE_MARKET_EVENTS,
  resolveCityPinState,
  resolveGlobePinState,
} from './pinState';

export type BubbleSizeTier = 'sm' | 'md' | 'lg';

export type EnergyBubbleContent = EnergyCount & {
  /** In a country's bubble, the short name of the country. */
  shortCityName: string;
  energyIcon: string | null;
  sizeTier: BubbleSizeTier;
  pulseLevel: GlobePulseLevel;
  pinState: GlobePinState;
};

type BubbleInput = { eventCount: number; spotCount?: number; pulseLevel?: GlobePulseLevel };

export type CityBubbleInput = BubbleInput & {
  cityName: string;
  cityKey?: string;
  dominantCategory?: string;
  /** True on the globe, where a city's bubble is small. So its count has no unit, and it has no icon. */
  worldGlobe?: boolean;
  isCatalogCity?: boolean;
  liveCount?: number;
  rsvpCount?: number;
  suppressCategoryIcon?: boolean;
};

export type CountryBubbleInput = BubbleInput & {
  countryName: string;
  isSupportedMatchdayCountry?: boolean;
  cityCount?: number;
};

/**
 * The shared part of a bubble without any activity. The builders add the name and the label.
 */
const COMING_SOON_BUBBLE = {
  count: 0,
  countUnit: 'spots',
  energyIcon: null,
  sizeTier: 'sm',
  pulseLevel: 'low',
  pinState: 'ambassador',
} as const;

/**
 * 249 is still small, 250 is medium and 800 is large.
 */
export function resolveBubbleSizeTier(count: number): BubbleSizeTier {
  if (count >= 800) return 'lg';
  return count >= 250 ? 'md' : 'sm';
}

/**
 * On the globe there is no large size, and medium starts at the same count as a live market.
 */
export function resolveGlobeBubbleSizeTier(count: number): BubbleSizeTier {
  return count >= LIVE_MARKET_EVENTS ? 'md' : 'sm';
}

export function buildCityEnergyBubbleContent(city: CityBubbleInput): EnergyBubbleContent | null {
  const { eventCount, spotCount = 0, pulseLevel = 'low', worldGlobe } = city;
  const shortCityName = shortenCityLabel(city.cityName);
  const energy = resolveCityEnergyCount(eventCount, spotCount);
  if (!shortCityName) return null;
  // Without events and spots, a catalogue city still gets a bubble, but with an empty label. Any
  // other city gets none.
  if (!energy) return city.isCatalogCity ? { ...COMING_SOON_BUBBLE, shortCityName, countLabel: '' } : null;

  // The pin state depends on the city key as well as the counts, so a city that hasn't launched
  // can have many events and still be "early".
  const pinState = resolveCityPinState(city);
  // The label comes after the spread and so replaces the one from the chosen count. With 2345
  // events the globe shows "2.3k", and elsewhere the label keeps its unit.
  return {
    ...energy,
    shortCityName,
    pulseLevel,
    pinState,
    countLabel: worldGlobe
      ? formatCompactCount(energy.count)
      : formatGlobeCountLabel({ ...city, pinState, countLabel: energy.countLabel }),
    energyIcon: resolveEnergyIcon(pulseLevel, eventCount, { ...city, neutralOnly: worldGlobe }),
    sizeTier: worldGlobe ? resolveGlobeBubbleSizeTier(energy.count) : resolveBubbleSizeTier(energy.count),
  };
}

export function buildCountryEnergyBubbleContent(country: CountryBubbleInput): EnergyBubbleContent | null {
  const { countryName, eventCount, spotCount = 0, cityCount = 0, pulseLevel = 'low' } = country;
  // The name is translated before it is shortened, since the translation may have another length.
  // The launch check below needs the untranslated name.
  const shortCityName = shortenCityLabel(translateKnownCopy(countryName, t));
  if (!shortCityName) return null;

  // Cities are shown only if there are no events, and then they take precedence over spots.
  const showsCities = cityCount > 0 && eventCount <= 0;
  // EnergyCount has no unit for cities, so the unit says "events" here; the label has the right
  // wording.
  const energy: EnergyCount | null = showsCities
    ? { count: cityCount, countUnit: 'events', countLabel: formatCitiesLabel(cityCount) }
    : resolveCityEnergyCount(eventCount, spotCount);
  if (!energy) {
    const isComingSoon = country.isSupportedMatchdayCountry && !isNorthAmericaLiveCountryName(countryName);
    return isComingSoon
      ? { ...COMING_SOON_BUBBLE, shortCityName, countLabel: t('rollout.comingSoonMarket') }
      : null;
  }

  // The number of cities stands in for the number of events, so a country with three active cities
  // and no events is "early" rather than "empty".
  const pinState = resolveGlobePinState({ eventCount: showsCities ? cityCount : eventCount, spotCount });
  return {
    ...energy,
    shortCityName,
    pulseLevel,
    pinState,
    countLabel: formatGlobeCountLabel({ pinState, eventCount, cityCount, countLabel: energy.countLabel }),
    energyIcon: null,
    sizeTier: resolveBubbleSizeTier(energy.count),
  };
}

export function buildGlobeBubbleContent(
  cluster: CountryCluster,
  pulseLevel = cluster.pulseLevel,
): EnergyBubbleContent | null {
  const { activeCityCount } = cluster;
  // The named values follow the spread, so a pulse level passed by the caller wins over the
  // cluster's own.
  return isCountryCluster(cluster)
    ? buildCountryEnergyBubbleContent({
        ...cluster,
        countryName: cluster.name,
        cityCount: activeCityCount,
        pulseLevel,
      })
    : buildCityEnergyBubbleContent({
        ...cluster,
        cityName: localizeCityCluster(cluster).name,
        cityKey: resolveClusterCityKey(cluster),
        worldGlobe: true,
        pulseLevel,
      });
}
