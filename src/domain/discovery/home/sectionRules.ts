import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  isEventAttendanceOpen,
  lifecycleInputFromDiscoveryEvent,
  resolveEventLifecycle,
} from '@/domain/events/time/eventLifecycle';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';
import { isTonight } from '@/domain/events/time/tonight';
import { derivePulseHeatFlags, resolvePulseScore } from '@/domain/pulse/pulseScore';

import { startsThisWeekend } from '../filters/weekend';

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

export function isHomeTonightSectionEvent(event: DiscoveryEvent, now: Date, timeZone: string): boolean {
  return isHomeRecommendationEligible(event, now) && isTonight(event, now, timeZone);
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
