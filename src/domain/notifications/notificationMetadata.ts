/*
 * Reads the loosely typed metadata of a notification: its key, its actor and a few markers.
 * Because values may have any type, the helpers check them before use and mostly answer undefined
 * or false when one is missing or malformed.
 */
import { trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isRecord } from '@/core/values/read';

import type { NotificationItem, NotificationMetadata } from './notificationItem';

export const WELCOME_NOTIFICATION_KEY = 'welcome_oravine';

export function notificationMetadataFromJson(value: unknown): NotificationMetadata | undefined {
  return isRecord(value) ? value : undefined;
}

/** Items with the same key report the same news. The prefix of the key names the kind of news. */
export function readNotificationKey(metadata: NotificationMetadata | undefined): string | undefined {
  return trimToUndefined(metadata?.notification_key);
}

export function readActorUserIdFromMetadata(metadata: NotificationMetadata | undefined): string | undefined {
  // The first valid UUID wins, in this order. A malformed actor_user_id therefore does not hide a
  // usable sender_user_id.
  return [metadata?.actor_user_id, metadata?.sender_user_id, metadata?.inviter_user_id].find(isUuid);
}

export function isProfileLikeNotificationMetadata(metadata: NotificationMetadata | undefined): boolean {
  return (
    metadata?.pipeline_type === 'profile_like' ||
    (readNotificationKey(metadata)?.startsWith('profile_like:') ?? false)
  );
}

export function hasNotificationKey(item: NotificationItem, key: string): boolean {
  // The key may also stand in the entity id, so an item without a key in its metadata can still
  // match.
  return readNotificationKey(item.metadata) === key || item.entity?.id === key;
}

export function isQaSeedNotification(metadata: NotificationMetadata | undefined): boolean {
  // JSON may carry the flag as a boolean or as text, so both forms count.
  if (metadata?.seed === true || metadata?.seed === 'true') return true;
  return readNotificationKey(metadata)?.endsWith(':seed') ?? false;
}

export function eventInviteNotificationMetadata(inviteId: string): NotificationMetadata {
  return { notification_key: `event_invite:${inviteId}` };
}
