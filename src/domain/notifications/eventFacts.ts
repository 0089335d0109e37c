import type { NotificationItem } from './notificationItem';
import { readEventIdFromNotification } from './notificationSemantics';
import { isEventStartReminderNotification } from './startReminders';

export type NotificationEventFacts = {
  title?: string;
  category?: string;
  imageUrl?: string;
  startsAt: string | null;
};

export function withEventFacts(
  items: readonly NotificationItem[],
  events: ReadonlyMap<string, NotificationEventFacts>,
): NotificationItem[] {
  return items.map((item): NotificationItem => {
    const eventId = readEventIdFromNotification(item);
    const event = eventId && events.get(eventId);
    if (!event) return item;

    const { entity } = item;
    const startsAt = isEventStartReminderNotification(item) && event.startsAt;
    return {
      ...item,
      thumbnailUrl: item.thumbnailUrl?.trim() || event.imageUrl,
      entity: entity && entity.id === eventId ? { ...entity, name: entity.name ?? event.title } : entity,
      metadata: {
        ...item.metadata,
        ...(event.category && { event_category: event.category }),
        ...(event.title && { event_title: event.title }),
        ...(startsAt && { event_starts_at: startsAt }),
      },
    };
  });
}
