import { readOneOf } from '@/core/values/read';

const NOTIFICATION_LEVELS = ['all_updates', 'new_events', 'important_only', 'muted'] as const;
export type NotificationLevel = (typeof NOTIFICATION_LEVELS)[number];

export const DEFAULT_NOTIFICATION_LEVEL: NotificationLevel = 'new_events';

export type EntityFollow = {
  id: string;
  entityId: string;
  notificationLevel: NotificationLevel;
  createdAt: string;
};

type EntityFollowRow = {
  id: string;
  public_entity_id: string;
  notification_level: string;
  created_at: string;
};

export function mapEntityFollowRow(row: EntityFollowRow): EntityFollow {
  return {
    id: row.id,
    entityId: row.public_entity_id,
    notificationLevel: readOneOf(row.notification_level, NOTIFICATION_LEVELS) ?? DEFAULT_NOTIFICATION_LEVEL,
    createdAt: row.created_at,
  };
}
