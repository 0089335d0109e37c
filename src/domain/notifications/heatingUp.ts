import { uniqueBy } from '@/core/values/lists';
import { isHeatingUpActivity } from '@/domain/events/time/activitySignals';

import type { NotificationItem } from './notificationItem';
import { isEventLifecycleNotification, readEventIdFromNotification } from './notificationSemantics';

type ActivityProof = Parameters<typeof isHeatingUpActivity>[0];

export const HEATING_UP_MIN_EVENTS = 1;

export function resolveHeatingUpCandidates(
  items: readonly NotificationItem[],
): { eventId: string; notificationId: string }[] {
  const candidates = items.flatMap((item) => {
    const eventId = readEventIdFromNotification(item);
    const isNews = item.type === 'pulse_alert' || isEventLifecycleNotification(item);
    return eventId && isNews && item.status !== 'dismissed' ? { eventId, notificationId: item.id } : [];
  });
  return uniqueBy(candidates, ({ eventId }) => eventId);
}

export function shouldShowHeatingUpBanner(
  items: readonly NotificationItem[],
  cooledEventIds: ReadonlySet<string> = new Set(),
  proofs: ReadonlyMap<string, ActivityProof> = new Map(),
): { show: boolean; count: number; eventIds: string[] } {
  const eventIds = resolveHeatingUpCandidates(items)
    .map(({ eventId }) => eventId)
    .filter((eventId) => {
      const proof = proofs.get(eventId);
      return proof && !cooledEventIds.has(eventId) && isHeatingUpActivity(proof);
    });
  return { show: eventIds.length >= HEATING_UP_MIN_EVENTS, count: eventIds.length, eventIds };
}
