import { t } from '@i18n/i18n';

import { isKeyOf } from '@/core/values/read';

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
