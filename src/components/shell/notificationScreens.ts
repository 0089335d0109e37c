// The notifications tab.

export { NotificationsScreen } from '@/components/notifications/NotificationsScreen';
