import { t } from '../i18n';
import english from '../locales/en/copy.json';
import { localizedCopy } from '../localizedCopy';

export const EVENTS_DISCOVERY_FALLBACK = localizedCopy('copy.EVENTS_DISCOVERY_FALLBACK', {
  ...english.EVENTS_DISCOVERY_FALLBACK,
  travelBanner: (city: string) => t('copy.builders.travelBanner', { city }),
  outsideCity: (city: string) => t('copy.builders.outsideCity', { city }),
  travelCityEmpty: (city: string) => t('copy.builders.travelCityEmpty', { city }),
  officialWorldCupFanZones: formatOfficialFanZonesNearCity,
  officialCityEvents: (city: string) => t('copy.builders.cityEventsNear', { city }),
  featuredScenes: (city: string) => t('copy.builders.featuredScenesNear', { city }),
});

export const HOME_QUICK_FILTER_EMPTY = localizedCopy(
  'copy.HOME_QUICK_FILTER_EMPTY',
  english.HOME_QUICK_FILTER_EMPTY,
);

export function getHomeQuickFilterEmptyCopy(filter: 'now' | 'today'): { title: string; body: string } {
  return { ...HOME_QUICK_FILTER_EMPTY[filter] };
}

export function formatOfficialFanZonesNearCity(city: string): string {
  return t('copy.builders.publicViewingNear', { city });
}

export function formatHostedByActivity(name: string): string {
  return t('copy.builders.hostedBy', { name });
}

export function formatVenueUpdateActivity(name: string): string {
  return t('copy.builders.venueUpdate', { name });
}

export const PULSE_SOURCE_LABELS = localizedCopy('copy.PULSE_SOURCE_LABELS', english.PULSE_SOURCE_LABELS);
