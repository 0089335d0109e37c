import { t } from '@i18n/i18n';

import { getEventTimeStatus, type TimedRecord } from '@/domain/events/time/eventTimeStatus';

import type { MapPin } from '../pins/mapPin';

export type WatchSpotStatusLine = { text: string; live: boolean };

export function resolveWatchSpotStatusLine({
  pin,
  upcomingEvents,
}: {
  pin: MapPin;
  upcomingEvents: readonly TimedRecord[];
}): WatchSpotStatusLine {
  if (pin.hereNowCount) return { text: t('home.filters.liveNow'), live: true };
  if (upcomingEvents.some((event) => getEventTimeStatus(event) === 'live'))
    return { text: t('home.happeningNow'), live: true };
  const count = upcomingEvents.length;
  return {
    text: count > 0 ? t('map.place.upcomingCount', { count }) : t('map.place.quiet'),
    live: false,
  };
}
