import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { isIntelligenceSuggestionItem } from '@/domain/notifications/suggestions';

export function showsAsUnread(item: NotificationItem): boolean {
  return item.readState === 'unread' && item.status !== 'dismissed' && !isIntelligenceSuggestionItem(item);
}
