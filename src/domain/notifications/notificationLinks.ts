/*
 * Chooses the app link for a notification, going from the most specific source to the least. A
 * link in the metadata wins, then a target built from the key, the entity or ids in the metadata,
 * and finally the link of the kind, which may be undefined.
 */
import { trimToNull } from '@/core/text/trim';
import { readString } from '@/core/values/read';

import { readDeepLinkFromNotificationMetadata } from './deepLinks';
import type { NotificationMetadata, NotificationType } from './notificationItem';
import { notificationKindOf } from './notificationKinds';
import { readNotificationKey } from './notificationMetadata';

const UUID_SHAPE = /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i;

export function resolveNotificationDeepLink({
  type,
  metadata,
  entityId,
}: {
  type: NotificationType;
  metadata?: NotificationMetadata;
  entityId?: string | null;
}): string | undefined {
  const own = readDeepLinkFromNotificationMetadata(metadata);
  if (own) return own;

  const key = readNotificationKey(metadata) ?? '';
  // A key without the prefix gives false and a key with nothing after it gives an empty string.
  // Both skip the conversation link.
  const conversationId = key.startsWith('dm_message:') && key.slice('dm_message:'.length).trim();
  if (conversationId) return `oravine://messages/${conversationId}`;

  if (key.startsWith('event_update:') || type === 'reminder' || type === 'rsvp_activity') {
    // An empty entityId also falls back to the key: 'event_update:42' gives '42', and a key
    // without a colon gives undefined.
    const eventId = entityId || key.split(':')[1];
    if (eventId) return `oravine://event/${eventId}`;
  }
  const actorId = readString(metadata?.actor_user_id);
  if (type === 'following_activity' && actorId) return `oravine://profile/${actorId}`;

  const idOf = (field: string) => {
    const id = trimToNull(metadata?.[field]) ?? '';
    return UUID_SHAPE.test(id) ? id : null;
  };
  const sessionId = idOf('live_session_id');
  if ((type === 'go_live_started' || type === 'go_live_clip_added') && sessionId)
    return `oravine://live/${sessionId}`;
  const eventId = idOf('event_id');
  if (type === 'system' && eventId) return `oravine://event/${eventId}`;
  return notificationKindOf({ type }).link;
}
