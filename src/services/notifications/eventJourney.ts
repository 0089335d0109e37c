import { currentSessionOwnerId } from '@/core/session/account';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { SECOND_MS } from '@/core/time/durations';

/** Measures the time from tapping a notification until its event is shown. */
type Journey = {
  token: number;
  sourceEventId: string;
  viewerId: string | null;
  startedAt: number;
  routeEventId?: string;
  reached: Set<Milestone>;
};

type Milestone = 'title_layout' | 'hero_ready';

export const NOTIFICATION_EVENT_JOURNEY_MAX_AGE_MS = 30 * SECOND_MS;

let journey: Journey | null = null;
let lastToken = 0;

function readLiveJourney(): Journey | null {
  const age = journey ? Date.now() - journey.startedAt : 0;
  if (age < 0 || age > NOTIFICATION_EVENT_JOURNEY_MAX_AGE_MS) journey = null;
  return journey;
}

function log(step: 'route_dispatch' | Milestone, { startedAt }: Journey): void {
  logPerfMetric(`notification_event_${step}_ms`, {
    screen: 'EventDetail',
    source: 'notification',
    durationMs: Date.now() - startedAt,
  });
}

export function beginNotificationEventJourney(sourceEventId: string): number {
  const viewerId = currentSessionOwnerId();
  const current = readLiveJourney();
  if (current?.sourceEventId === sourceEventId && current.viewerId === viewerId) return current.token;
  lastToken += 1;
  journey = { token: lastToken, sourceEventId, viewerId, startedAt: Date.now(), reached: new Set() };
  return lastToken;
}

export function bindNotificationEventJourney(token: number, routeEventId: string): void {
  const current = readLiveJourney();
  if (current?.token !== token || current.routeEventId) return;
  current.routeEventId = routeEventId;
  log('route_dispatch', current);
}

export function cancelNotificationEventJourney(token: number): void {
  if (journey?.token === token) journey = null;
}

export function recordNotificationEventMilestone(milestone: Milestone, routeEventId: string): void {
  const current = readLiveJourney();
  if (current?.routeEventId !== routeEventId || current.viewerId !== currentSessionOwnerId()) return;
  if (current.reached.has(milestone)) return;
  current.reached.add(milestone);
  log(milestone, current);
  if (current.reached.size === 2) journey = null;
}
