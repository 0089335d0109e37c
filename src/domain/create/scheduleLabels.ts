import { getCurrentLanguage } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import { currentTime } from '@/core/time/clock';
import { getDateTimeFormat } from '@/core/time/formatters';
import { getDefaultDeviceTimeZone, isValidIanaTimeZone } from '@/core/time/zones';
import { civilClockToUtcMs } from '@/domain/events/time/createClock';

import { formatDay } from './when/monthGrid';

/** "Sat July 4", in the app's language. */
export function formatCreateWhenSegmentDate(date: string | null | undefined): string {
  const format = (fields: Intl.DateTimeFormatOptions) =>
    formatDay(trimToEmpty(date), fields, getCurrentLanguage());
  const day = format({ month: 'long', day: 'numeric' });
  return day ? `${format({ weekday: 'short' })} ${day}` : 'Pick date';
}

/** For New York, "EDT" or "EST", depending on the date. */
export function getTimezoneShortLabel(timeZone: string | null | undefined, at: Date): string {
  const zone = timeZone?.trim() || getDefaultDeviceTimeZone();
  if (!isValidIanaTimeZone(zone) || Number.isNaN(at.getTime())) return zone;
  // The text looks like "7/4/2026, GMT+2". On iOS, Hermes's `formatToParts` splits "GMT+2" at the sign, which would
  // leave only "GMT" (PlatformIntlApple.mm).
  const text = getDateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'short' }).format(at);
  return text.replace(/^[\d/]+,?\s*/, '') || zone;
}

export function getTimezoneLabelOn(date: string, time: string | undefined, timeZone: string): string {
  const chosen = civilClockToUtcMs(date, time, timeZone) ?? civilClockToUtcMs(date, '12:00', timeZone);
  return getTimezoneShortLabel(timeZone, new Date(chosen ?? currentTime()));
}
