import { mapSettings } from '@config/map';

import type { LatLng } from '@/core/geo/distance';
import { sumBy } from '@/core/values/lists';

import { type CityCluster, isCountryCluster } from './clusters/mapClusters';

function trace<Details>(tag: string) {
  return (details: Details): void => {
    if (mapSettings.mapDebug) console.warn(`[${tag}] ${JSON.stringify(details)}`);
  };
}

export function summarizeCountryClusters(clusters: readonly CityCluster[]) {
  const countries = clusters.filter(isCountryCluster);
  return {
    countryCount: countries.length,
    countries: countries.map(({ name }) => name),
    totalEvents: sumBy(countries, ({ eventCount }) => eventCount),
    totalWatchSpots: sumBy(countries, ({ spotCount = 0 }) => spotCount),
  };
}

export const logGlobalRollupLoaded =
  trace<ReturnType<typeof summarizeCountryClusters>>('GLOBAL_ROLLUP_LOADED');

export const logCountrySelected = trace<{
  countryName: string;
  eventCount: number;
  watchSpotCount: number;
  cityCount: number;
  topCities: { name: string; events: number; spots: number }[];
}>('COUNTRY_SELECTED');

export const logPinSelected = trace<{
  id: string;
  type: 'event' | 'watch_spot';
  title: string;
  coordinate: LatLng;
}>('PIN_SELECTED');

export const logMapCardMissingRealName = trace<{ itemId: string; source?: string; reason: string }>(
  'MAP_CARD_MISSING_REAL_NAME',
);

export const logMapCardFakeEventSuppressed = trace<
  Record<'eventId' | 'title' | 'sourceQuality' | 'reason', string>
>('MAP_CARD_FAKE_EVENT_SUPPRESSED');
