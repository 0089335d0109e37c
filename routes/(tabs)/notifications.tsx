import { lazyNotificationScreen } from '@/components/shell/lazyScreen';

export { NotificationsErrorBoundary as ErrorBoundary } from '@/components/notifications/NotificationsErrorBoundary';

export default lazyNotificationScreen((screens) => screens.NotificationsScreen);
