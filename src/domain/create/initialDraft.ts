import { createClientMutationId } from '@/core/backend/mutationId';
import { readClockFields } from '@/core/time/clockFields';
import { MINUTE_MS } from '@/core/time/durations';
import { DEFAULT_EVENT_DURATION_MINUTES } from '@/domain/events/time/createSchedule';

import type { CreateDraft } from './createDraft';

/** A new event from the next whole hour on, which after 23:00 is one of tomorrow. */
export function buildInitialDraft(now = new Date()): CreateDraft {
  const start = new Date(now);
  start.setHours(now.getHours() + 1, 0, 0, 0);
  const { date, time: startTime } = readClockFields(start);
  const end = start.getTime() + DEFAULT_EVENT_DURATION_MINUTES * MINUTE_MS;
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
