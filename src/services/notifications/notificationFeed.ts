/*
 * Passes realtime changes to one member's `user_notifications` rows on to a listener, reduced to
 * the event type and the row id.
 */
import { realtimeNotificationsChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readRecord } from '@/core/values/read';

export type NotificationChange = { eventType: 'INSERT' | 'UPDATE' | 'DELETE'; id: string | null };

const subscribe = createSharedChannels<NotificationChange>();

/** Reload the notifications when `onListening` is called, because earlier changes may have been missed. */
export function subscribeToUserNotifications(
  userId: string,
  listener: (change: NotificationChange) => void,
  onListening?: () => void,
): () => void {
  // The id becomes part of the filter text below. Anything but a UUID opens no channel, and the
  // caller still gets a function to call on cleanup.
  if (!isUuid(userId)) return () => undefined;

  const changes = {
    event: '*',
    schema: 'public',
    table: 'user_notifications',
    filter: `user_id=eq.${userId}`,
  } as const;
  return subscribe(
    {
      name: realtimeNotificationsChannel(userId),
      // A deleted row comes only as `old`, with an empty `new`, so the id falls back to the old
      // record.
      bind: (channel, deliver) =>
        channel.on('postgres_changes', changes, ({ eventType, new: row, old }) =>
          deliver({ eventType, id: trimToNull(readRecord(row).id ?? readRecord(old).id) }),
        ),
    },
    listener,
    (status) => {
      if (status === 'SUBSCRIBED') onListening?.();
    },
  );
}
