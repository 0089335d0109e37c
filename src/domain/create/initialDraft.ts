/*
 * Builds the blank draft for a new event, with a fresh id and a start at the next full hour.
 */
import { createClientMutationId } from '@/core/backend/mutationId';
import { currentTime } from '@/core/time/clock';
import { readClockFields } from '@/core/time/clockFields';
import { MINUTE_MS } from '@/core/time/durations';
import type { Instant } from '@/core/time/instants';
import { getZonedParts, zonedTimeToInstant } from '@/core/time/zones';
import { DEFAULT_EVENT_DURATION_MINUTES } from '@/domain/events/time/createSchedule';

import type { CreateDraft } from './createDraft';

/** From 23:00 on, the start is midnight, so the event is tomorrow. */
export function buildInitialDraft(now: Instant = currentTime()): CreateDraft {
  const { year, month, day, hour } = getZonedParts(now);
  // The minutes are left out, so both 20:00 and 20:40 give 21:00. At 23:10 the hour passed is 24,
  // which has to roll over to 00:00 of the next day.
  const start = zonedTimeToInstant({ year, month, day, hour: hour + 1 });
  const { date, time: startTime } = readClockFields(start);
  // The duration is added to the instant, not to the clock time, so an end after midnight needs no
  // special case.
  const end = start + DEFAULT_EVENT_DURATION_MINUTES * MINUTE_MS;
  return {
    clientPublishId: createClientMutationId(),
    publishKind: 'event',
    canvasMode: 'CREATE_NEW',
    title: '',
    titleStyleId: 'classic',
    description: '',
    vibeTags: [],
    venueName: '',
    city: '',
    date,
    startTime,
    endTime: readClockFields(end).time,
    mediaUrl: '',
    mediaType: 'image',
    visibility: 'public',
  };
}
