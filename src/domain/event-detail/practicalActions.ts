import { externalServiceHosts } from '@config/links';
import { t } from '@i18n/i18n';

import type { LatLng } from '@/core/geo/distance';
import { isKnownLatLng } from '@/core/geo/position';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { parseInstant, toIso } from '@/core/time/instants';
import { isValidIanaTimeZone } from '@/core/time/zones';
import { joinLine } from '@/domain/events/labels/displayText';

export type EventDirectionsTarget = LatLng & { label: string };

interface CalendarEvent {
  title: string;
  isAllDay?: boolean;
  startsAt?: MaybeText;
  endsAt?: MaybeText;
  timeZone?: MaybeText;
  allowExactLocation: boolean;
  venueName?: MaybeText;
  city?: MaybeText;
}

const ZONED_TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}(:\d{2}(\.\d{1,3})?)?(Z|[+-]\d{2}:\d{2})$/i;
const MAX_TITLE_LENGTH = 180;
// With the `u` flag, this matches only a surrogate without its other half, which can't be encoded.
const LONE_SURROGATE = /[\uD800-\uDFFF]/gu;

export function resolveEventDirectionsTarget(event: {
  allowExactLocation: boolean;
  coordinates?: LatLng | null;
  venueName?: MaybeText;
}): EventDirectionsTarget | null {
  if (!event.allowExactLocation || !event.coordinates) return null;

  const { lat, lng } = event.coordinates;
  return isKnownLatLng(lat, lng)
    ? { lat, lng, label: trimToNull(event.venueName) ?? 'Event location' }
    : null;
}

const parseZoned = (text: MaybeText) =>
  text && ZONED_TIMESTAMP.test(text) ? parseInstant(text.toUpperCase()) : null;
const toCompactUtc = (instant: number) => toIso(instant).replace(/[-:]|\.\d{3}/g, '');
const encode = (text: string) => encodeURIComponent(text.replace(LONE_SURROGATE, ''));

export function buildEventGoogleCalendarUrl(event: CalendarEvent): string | null {
  const title = event.title.trim().slice(0, MAX_TITLE_LENGTH);
  const start = parseZoned(event.startsAt);
  const end = parseZoned(event.endsAt);
  if (!title || event.isAllDay || start === null || end === null || end <= start) return null;

  const zone = trimToEmpty(event.timeZone);
  const place = event.allowExactLocation && joinLine(trimToEmpty(event.venueName), trimToEmpty(event.city));
  const query = [
    'action=TEMPLATE',
    `text=${encode(title)}`,
    `dates=${toCompactUtc(start)}/${toCompactUtc(end)}`,
    zone && isValidIanaTimeZone(zone) && `ctz=${encode(zone)}`,
    place && `location=${encode(place)}`,
    `details=${encode(t('eventDetail.practical.calendarDetails'))}`,
  ];
  return `${externalServiceHosts.calendar}/calendar/render?${query.filter(Boolean).join('&')}`;
}
