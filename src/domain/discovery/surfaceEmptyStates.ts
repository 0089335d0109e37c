import { t } from '@i18n/i18n';

import { isKeyOf } from '@/core/values/read';
import { firstNameSegment } from '@/domain/geography/cityKeyText';

const COPY_BY_FEATURE = {
  home_events: 'dates',
  travel_mode: 'dates',
  world_cup: 'worldCup',
  map: 'map',
  pulse: 'pulse',
  following: 'following',
  notifications: 'notifications',
} as const;

export function getDiscoveryEmptyStateCopy({
  cityName,
  feature,
}: {
  cityName?: string | null;
  feature: string;
}) {
  const copy = isKeyOf(COPY_BY_FEATURE, feature) ? COPY_BY_FEATURE[feature] : 'other';
  return {
    title: t(`discovery.empty.${copy}.title`, { city: cityName?.trim() || t('discovery.thisArea') }),
    body: t(`discovery.empty.${copy}.body`),
  };
}

export function getFallbackSectionLabel(cityName: string | null | undefined): string {
  const city = firstNameSegment(cityName) || cityName?.trim();
  return city ? t('discovery.popularOutside', { city }) : t('discovery.exploreOtherCities');
}

export function shouldShowFallbackAsPrimary(localCount: number, fallbackCount: number): boolean {
  return localCount === 0 && fallbackCount > 0;
}

/** Content of other cities stands in for local content, and never beside it. */
export function resolveDiscoveryFallbackPresentation(items: {
  localItems: readonly unknown[];
  fallbackItems: readonly unknown[];
}) {
  const fallbackAsPrimary = shouldShowFallbackAsPrimary(items.localItems.length, items.fallbackItems.length);
  return {
    showLocal: items.localItems.length > 0,
    fallbackAsPrimary,
    showFallbackSection: fallbackAsPrimary,
  };
}
