import { addDaysToDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  isEventAttendanceOpen,
  lifecycleInputFromDiscoveryEvent,
  resolveEventLifecycle,
} from '@/domain/events/time/eventLifecycle';
import { getEventTimeStatus, isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';
import { utcInstantToCivilClock, zonedTimeToUtc } from '@/domain/events/time/eventTimeZone';
import { derivePulseHeatFlags, resolvePulseScore } from '@/domain/pulse/pulseScore';

import { startsThisWeekend } from '../filters/weekend';

const TONIGHT_OPENS_HOUR = 17;
const TONIGHT_CLOSES_HOUR = 6;

/** Two records of one backend event share it. */
export function homeEventSemanticId(event: Pick<DiscoveryEvent, 'id' | 'backendEventId'>): string {
  return event.backendEventId?.trim() || event.id;
}

export function excludeHomeEvents(
  events: readonly DiscoveryEvent[],
  excluded: readonly DiscoveryEvent[],
): DiscoveryEvent[] {
  const excludedIds = new Set(excluded.map(homeEventSemanticId));
  return events.filter((event) => !excludedIds.has(homeEventSemanticId(event)));
}

export function isHomeRecommendationEligible(event: DiscoveryEvent, now: Date): boolean {
  const lifecycle = resolveEventLifecycle(lifecycleInputFromDiscoveryEvent(event), now);
  return isEventAttendanceOpen(lifecycle) && isMainFeedEvent(event, now);
}

/** From 17:00 to 06:00. In the small hours it is still the night that began yesterday. */
export function isHomeTonightSectionEvent(event: DiscoveryEvent, now: Date, timeZone: string): boolean {
  const start = parseInstant(event.startTime);
  if (start === null || !isHomeRecommendationEligible(event, now)) return false;

  const clock = utcInstantToCivilClock(now, timeZone);
  const evening = clock.hour < TONIGHT_CLOSES_HOUR ? addDaysToDayKey(clock.date, -1) : clock.date;
  const opens = zonedTimeToUtc(evening, TONIGHT_OPENS_HOUR, 0, 0, timeZone).getTime();
  const closes = zonedTimeToUtc(addDaysToDayKey(evening, 1), TONIGHT_CLOSES_HOUR, 0, 0, timeZone).getTime();
  return (
    start >= opens && start < closes && (start >= now.getTime() || getEventTimeStatus(event, now) === 'live')
  );
}

export function isEventThisWeekend(event: DiscoveryEvent, now: Date, timeZone: string): boolean {
  return isHomeRecommendationEligible(event, now) && startsThisWeekend(event.startTime, now, timeZone);
}

export function resolveHomeEventPulse(event: DiscoveryEvent, now: Date) {
  const { goingCount, hereNowCount, startTime: startsAt, status } = event;
  const activity = {
    goingCount,
    hereNowCount,
    startsAt,
    isLive: status === 'live_now',
    nowMs: now.getTime(),
  };
  return resolvePulseScore(activity, event.pulseScore, event);
}

export function isHomeHotRightNowSectionEvent(event: DiscoveryEvent, now: Date): boolean {
  if (!isHomeRecommendationEligible(event, now)) return false;
  const { value: pulseScore, source: pulseScoreSource } = resolveHomeEventPulse(event, now);
  return derivePulseHeatFlags({ ...event, pulseScore, pulseScoreSource, nowMs: now.getTime() }).isHot;
}
