import { getCurrentLanguage, t } from '@i18n/i18n';
import type { AppLanguage } from '@i18n/languages';
import { coerceAppLanguage, normalizeAppLanguageTag } from '@i18n/languageTags';

import { calendarDaysFrom } from '../time/calendarDays';
import { currentTime } from '../time/clock';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../time/durations';
import { getDateTimeFormat } from '../time/formatters';
import { parseInstant } from '../time/instants';
import { isValidIanaTimeZone } from '../time/zones';

type DateInput = string | number | Date | null | undefined;

interface EventTimeOptions {
  allDay?: boolean;
  /** If missing or unknown, the device's time zone is used. */
  timeZone?: string | null;
  /** Adds the name of the time zone if the device's time differs. */
  namesZone?: boolean;
}

export interface EventTimeParts {
  dayLabel: string;
  time: string;
  full: string;
}

const FORMATTER_LOCALES: Record<AppLanguage, string> = { en: 'en-US', es: 'es', fr: 'fr', pt: 'pt-BR' };

export const APP_DATE_LOCALE_TAGS: Record<AppLanguage, string> = {
  en: 'en-US',
  es: 'es-MX',
  fr: 'fr-CA',
  pt: 'pt-BR',
};

export const MONTH_AND_DAY = { month: 'short', day: 'numeric' } as const;
export const CLOCK_TIME = { hour: 'numeric', minute: '2-digit' } as const;

export function resolveFormatterLocale(language?: string | null): string {
  return FORMATTER_LOCALES[coerceAppLanguage(language ?? getCurrentLanguage())];
}

export function resolveAppDateLocaleTag(language: unknown): string {
  return APP_DATE_LOCALE_TAGS[coerceAppLanguage(normalizeAppLanguageTag(language).slice(0, 2))];
}

function formatIn(
  locale: string,
  time: number,
  fields: Intl.DateTimeFormatOptions,
  zone?: string | null,
): string {
  const timeZone = zone && isValidIanaTimeZone(zone) ? zone : undefined;
  return getDateTimeFormat(locale, { ...fields, timeZone }).format(time);
}

export function clockOf(instant: number, timeZone?: string | null): Intl.DateTimeFormatOptions {
  const fields = { ...CLOCK_TIME, day: 'numeric' } as const;
  const isLocal = formatIn('en-US', instant, fields, timeZone) === formatIn('en-US', instant, fields);
  return isLocal ? CLOCK_TIME : { ...CLOCK_TIME, timeZoneName: 'short' };
}

export function formatRelativeTime(instant: DateInput): string {
  const time = parseInstant(instant);
  if (time === null) return '';

  const ageIn = (unit: number) => Math.round((currentTime() - time) / unit);
  if (ageIn(MINUTE_MS) < 1) return t('time.justNow');
  if (ageIn(MINUTE_MS) < 60) return `${ageIn(MINUTE_MS)}m`;
  if (ageIn(HOUR_MS) < 24) return `${ageIn(HOUR_MS)}h`;
  if (ageIn(DAY_MS) < 7) return `${ageIn(DAY_MS)}d`;
  return formatIn(resolveFormatterLocale(), time, MONTH_AND_DAY);
}

export function formatEventTimeParts(
  instant: DateInput,
  { allDay, timeZone, namesZone }: EventTimeOptions = {},
): EventTimeParts {
  const start = parseInstant(instant);
  if (start === null) return { dayLabel: '', time: '', full: '' };

  const locale = resolveFormatterLocale();
  const clock = namesZone ? clockOf(start, timeZone) : CLOCK_TIME;
  const time = allDay ? t('time.allDay') : formatIn(locale, start, { ...clock, hourCycle: 'h12' }, timeZone);
  const daysAway = calendarDaysFrom(currentTime(), start, timeZone);
  if (daysAway === 0) return { dayLabel: t('time.today'), time, full: t('time.todayWithTime', { time }) };
  if (daysAway === 1)
    return { dayLabel: t('time.tomorrow'), time, full: t('time.tomorrowWithTime', { time }) };

  const date = formatIn(locale, start, { weekday: 'short', ...MONTH_AND_DAY }, timeZone);
  return { dayLabel: date, time, full: t('time.dateWithTime', { date, time }) };
}

export function formatEventTime(instant: DateInput, options?: EventTimeOptions): string {
  return formatEventTimeParts(instant, options).full;
}

export function formatEventTimeShort(instant: DateInput, options?: EventTimeOptions): string {
  const { dayLabel, time, full } = formatEventTimeParts(instant, options);
  return dayLabel === t('time.today') ? full : time;
}

/** "Jun 11 · 7:05 PM", with the locale's own clock. */
export function formatShortDateTime(
  instant: DateInput,
  language?: string | null,
  { allDay, timeZone }: EventTimeOptions = {},
): string {
  const start = parseInstant(instant);
  if (start === null) return '';

  const locale = resolveFormatterLocale(language);
  const time = allDay ? t('time.allDay') : formatIn(locale, start, CLOCK_TIME, timeZone);
  return `${formatIn(locale, start, MONTH_AND_DAY, timeZone)} · ${time}`;
}

export function formatAppDateTime(
  instant: DateInput,
  options: Intl.DateTimeFormatOptions,
  language: unknown,
): string {
  const time = parseInstant(instant);
  return time === null ? '' : formatIn(resolveAppDateLocaleTag(language), time, options, options.timeZone);
}
