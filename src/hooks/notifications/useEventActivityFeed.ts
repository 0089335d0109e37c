/*
 * Loads the activity of the events that the member has interacted with, keyed by their ids. The
 * ids are sorted, so the same events in another order give the same key.
 */
import type { UserEventMembership } from '@/domain/events/social/eventMembership';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchEventPulseActivity } from '@/services/notifications/eventActivity';

/**
 * One shared array keeps the identity of `items` stable while there is no value.
 */
const NO_ITEMS: NotificationItem[] = [];

export function useEventActivityFeed(membership: UserEventMembership, isInView: boolean) {
  const eventIds = [...membership.allInteractedEventIds].sort();
  const { value: items = NO_ITEMS, reload: refresh } = useScopedValue(
    eventIds.length > 0 ? eventIds.join() : null,
    () => fetchEventPulseActivity(membership),
    { isInView },
  );
  return { items, refresh };
}
