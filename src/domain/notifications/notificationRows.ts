/*
 * Turns a stored notification row into the item that the app works with. Metadata is read first
 * because the type, the publication date and the actor depend on it. Missing texts become empty
 * strings, and an unknown entity type becomes 'system'.
 */
import { trimToNull } from '@/core/text/trim';
import { isOneOf, readString } from '@/core/values/read';

import type { NotificationItem } from './notificationItem';
import { notificationMetadataFromJson, readActorUserIdFromMetadata } from './notificationMetadata';
import { fromDbNotificationType } from './notificationTypes';

export type NotificationRow = {
  id: string;
  type: string;
  title: string | null;
  body: string | null;
  status: string;
  read_at: string | null;
  created_at: string;
  entity_id: string | null;
  entity_type: string | null;
  metadata: unknown;
};

/**
 * These are compared with the type as stored, not the mapped one, since 'match_reminder' does not
 * exist among the app's types.
 */
const PRESSING_DB_TYPES = ['pulse_alert', 'reminder', 'match_reminder'];

export function mapRowToNotificationItem(row: NotificationRow): NotificationItem {
  const metadata = notificationMetadataFromJson(row.metadata);
  const type = fromDbNotificationType(row.type, metadata);
  // The read state comes from read_at alone. The stored status matters only when it is 'dismissed'
  // or 'archived'.
  const readState = row.read_at ? 'read' : 'unread';
  const publishedAt = type === 'app_update' ? readString(metadata?.published_at) : null;

  return {
    id: row.id,
    type,
    priority: PRESSING_DB_TYPES.includes(row.type) ? 'high' : 'medium',
    status: isOneOf(row.status, ['dismissed', 'archived']) ? row.status : readState,
    readState,
    title: trimToNull(row.title) ?? '',
    body: trimToNull(row.body) ?? '',
    createdAt: publishedAt ?? row.created_at,
    source: 'system',
    metadata,
    actorUserId: readActorUserIdFromMetadata(metadata),
    entity: row.entity_id
      ? {
          type: isOneOf(row.entity_type, ['event', 'user', 'venue', 'scene']) ? row.entity_type : 'system',
          id: row.entity_id,
        }
      : undefined,
  };
}
