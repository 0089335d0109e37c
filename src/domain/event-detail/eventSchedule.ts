/*
 * Turns an event's start and end into the date and time texts for its detail page, in the event's
 * own time zone. Without a readable start there is no schedule.
 */
import { t } from '@i18n/i18n';

import { CLOCK_TIME, clockOf, formatAppDateTime } from '@/core/format/dateText';
import { capitalize } from '@/core/text/words';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { EventDetail } from './eventDetail';

type Scheduled = Pick<EventDetail, 'startsAt' | 'endsAt' | 'timeZone' | 'isAllDay'>;

const SHORT_DATE = { weekday: 'short', month: 'short', day: 'numeric' } as const;

export function describeEventSchedule({ startsAt, endsAt, timeZone, isAllDay }: Scheduled, language: string) {
  const start = parseInstant(startsAt);
  if (start === null) return null;

  const format = (instant: number, fields: Intl.DateTimeFormatOptions) =>
    formatAppDateTime(instant, { ...fields, timeZone }, language);
  // A missing end, or one before the start, becomes the start, so the event shows a single time.
  const end = Math.max(parseInstant(endsAt) ?? start, start);
  // An event of at most a day shows only one date, even if it ends after midnight.
  const spansDays = end - start > DAY_MS;
  // The clock fields are taken from the start, even when the end is formatted.
  const zonedClock = (instant: number) => format(instant, clockOf(start, timeZone));
  const time =
    end === start || spansDays ? zonedClock(start) : `${format(start, CLOCK_TIME)} – ${zonedClock(end)}`;

  // An event from 20:00 to 2:00 lasts six hours and shows one date with a time range. One of 30
  // hours shows two dates and just the starting time.
  return {
    month: format(start, { month: 'short' }),
    day: format(start, { day: 'numeric' }),
    date: capitalize(
      spansDays
        ? `${format(start, SHORT_DATE)} – ${format(end, SHORT_DATE)}`
        : format(start, { weekday: 'long', month: 'long', day: 'numeric' }),
    ),
    time: isAllDay ? t('time.allDay') : time,
  };
}
