export { NotificationsScreen } from '@/components/notifications/NotificationsScreen';
