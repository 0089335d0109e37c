import { currentDate } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { DiscoveryEvent } from '../discoveryEvent';
import { getTodayBoundsInTimezone, resolveEventTimeZone } from '../time/eventTimeZone';
import { isHappeningNowWindow } from '../time/liveWindows';
import { isTonight } from '../time/tonight';

type ScheduledEvent = Partial<
  Pick<DiscoveryEvent, 'startTime' | 'endTime' | 'status' | 'cityKey' | 'hereNowCount'>
>;

export function isLiveNowEvent(event: ScheduledEvent, now = currentDate()): boolean {
  return (
    event.status === 'live_now' ||
    isHappeningNowWindow({ startsAt: event.startTime, endsAt: event.endTime, nowMs: now.getTime() })
  );
}

export function isLiveSupporterScene(event: ScheduledEvent, now = currentDate()): boolean {
  return isLiveNowEvent(event, now) || (event.hereNowCount ?? 0) > 0;
}

export function isLaterToday(event: ScheduledEvent, now = currentDate()): boolean {
  const startMs = parseInstant(event.startTime);
  if (startMs === null || startMs < now.getTime()) return false;
  return startMs < Date.parse(getTodayBoundsInTimezone(now, resolveEventTimeZone(event)).endIso);
}

export function isTonightEvent(
  event: ScheduledEvent,
  now = currentDate(),
  timeZone?: string | null,
): boolean {
  return isTonight(event, now, resolveEventTimeZone({ timeZone, cityKey: event.cityKey }));
}

export function isWatchPartyTonightWindow(
  event: ScheduledEvent,
  now = currentDate(),
  timeZone?: string | null,
): boolean {
  return isLiveNowEvent(event, now) || isTonightEvent(event, now, timeZone);
}

export function isUpcomingWeekWatchPartyEvent(event: ScheduledEvent, now = currentDate()): boolean {
  const untilStartMs = (parseInstant(event.startTime) ?? -Infinity) - now.getTime();
  return untilStartMs > 0 && untilStartMs <= WEEK_MS;
}
