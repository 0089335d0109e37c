/*
 * Reads the signed-in member's inbox and unread count through database functions. Inbox rows
 * become items first, and are then completed with the actors' profiles and the facts of linked
 * events. Without a user id in the session store, both reads succeed with an empty result marked
 * `fallback`, so screens need no special case for signed-out visitors.
 */
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { withEventFacts } from '@/domain/notifications/eventFacts';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { mapRowToNotificationItem } from '@/domain/notifications/notificationRows';
import { readEventIdFromNotification } from '@/domain/notifications/notificationSemantics';
import { fetchProfileAvatarSummariesByIds } from '@/services/profile/avatarSummaries';

import { fetchNotificationEventFacts } from './notificationEvents';

const INBOX_LIMIT = 100;

const begin = (action: string) => beginMemberRead({ feature: 'notifications', action, kind: 'notification' });

/**
 * One lookup serves the whole list. An item without an actor, or with a profile that isn't found,
 * is returned unchanged. An actor without a display name is shown by username.
 */
async function withActors(items: NotificationItem[]): Promise<NotificationItem[]> {
  const profiles = await fetchProfileAvatarSummariesByIds(items.map(({ actorUserId }) => actorUserId));
  return items.map((item) => {
    const actor = item.actorUserId ? profiles.get(item.actorUserId) : undefined;
    return actor
      ? { ...item, actorName: actor.displayName ?? actor.username, actorAvatar: actor.avatarUrl }
      : item;
  });
}

export const fetchUserNotifications = neverThrowing(
  { feature: 'notifications', message: 'notification_inbox_read_failed' },
  async (limit: number = INBOX_LIMIT): Promise<BackendResult<NotificationItem[]>> => {
    if (!resolveAuthSessionUserIdFromStore()) return createBackendSuccess([], 'fallback');
    const read = await begin('fetch');
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client
      .rpc('get_my_notifications', { p_limit: limit })
      .select('id, type, title, body, status, read_at, created_at, entity_id, entity_type, metadata');
    if (error) return fail.fromDatabase(error);

    const rows = data.map(mapRowToNotificationItem);
    // Event ids are read from the plain rows, so neither lookup has to wait for the other.
    const [items, events] = await Promise.all([
      withActors(rows),
      fetchNotificationEventFacts(rows.map(readEventIdFromNotification)),
    ]);
    // Check the account only after the last wait. The member may have changed during any of the
    // requests, and the next one must not see these items. An empty inbox is marked `fallback`
    // even though the backend answered.
    return account.isCurrent()
      ? createBackendSuccess(withEventFacts(items, events), items.length > 0 ? 'backend' : 'fallback')
      : fail.accountChanged('notification_owner_changed');
  },
);

export const fetchUnreadNotificationCount = neverThrowing(
  { feature: 'notifications', message: 'unread_notification_count_failed' },
  async (): Promise<BackendResult<number>> => {
    if (!resolveAuthSessionUserIdFromStore()) return createBackendSuccess(0, 'fallback');
    const read = await begin('fetch_unread_count');
    if (!read.ok) return read;

    const { client, fail } = read.data;
    const { data, error } = await client.rpc('get_unread_notification_count');
    return error ? fail.fromDatabase(error) : createBackendSuccess(data);
  },
);
