import { APP_DISPLAY_NAME } from '@i18n/copy/brand';
import { t } from '@i18n/i18n';

import type { NotificationEntity, NotificationItem } from './notificationItem';
import { hasNotificationKey, WELCOME_NOTIFICATION_KEY } from './notificationMetadata';

/** The entity id in older welcome rows. */
const LEGACY_ACCOUNT_WELCOME_ENTITY_ID = 'account_welcome';

const WELCOME_ENTITY: NotificationEntity = {
  type: 'system',
  id: WELCOME_NOTIFICATION_KEY,
  name: APP_DISPLAY_NAME,
};

export function isAccountWelcomeNotification(item: NotificationItem): boolean {
  return (
    hasNotificationKey(item, WELCOME_NOTIFICATION_KEY) ||
    item.entity?.id === LEGACY_ACCOUNT_WELCOME_ENTITY_ID ||
    item.title.toLowerCase().includes('welcome to oravine')
  );
}

export function enrichAccountWelcomeNotification(item: NotificationItem): NotificationItem {
  if (!isAccountWelcomeNotification(item)) return item;
  return {
    ...item,
    title: item.title || t('notifications.fallback.system.title'),
    body: item.body || t('notifications.fallback.system.body'),
    type: 'system',
    source: 'system',
    priority: 'medium',
    isPriority: true,
    icon: undefined,
    contextLine: undefined,
    actorName: APP_DISPLAY_NAME,
    entity: WELCOME_ENTITY,
  };
}
