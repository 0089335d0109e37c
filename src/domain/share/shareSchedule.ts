/*
 * Formats an event's start as a short date or a time, in the given language and time zone. Both
 * labels go through `formatInstant` and differ only in their style.
 */
import { coerceAppLanguage } from '@i18n/languageTags';

import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { isValidIanaTimeZone } from '@/core/time/zones';

export interface ShareScheduleOptions {
  locale?: string | null;
  timeZone?: string | null;
}

function formatInstant(
  iso: string | null | undefined,
  { locale, timeZone }: ShareScheduleOptions,
  style: Intl.DateTimeFormatOptions,
): string {
  const instant = parseInstant(iso);
  // A missing or unreadable start gives an empty string, which the message builders drop.
  if (instant === null) return '';
  // `Intl.DateTimeFormat` throws on an unknown zone, so an invalid one is left out and the default
  // zone applies.
  const zone = timeZone && isValidIanaTimeZone(timeZone) ? timeZone : undefined;
  return getDateTimeFormat(coerceAppLanguage(locale), { ...style, timeZone: zone }).format(instant);
}

export function formatShareDateLabel(
  iso: string | null | undefined,
  options: ShareScheduleOptions = {},
): string {
  return formatInstant(iso, options, { weekday: 'short', month: 'short', day: 'numeric' });
}

export function formatShareTimeLabel(
  iso: string | null | undefined,
  options: ShareScheduleOptions = {},
): string {
  return formatInstant(iso, options, { hour: 'numeric', minute: '2-digit' });
}
