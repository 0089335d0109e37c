import { realtimeNotificationsChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { readRecord } from '@/core/values/read';

export type NotificationChange = { eventType: 'INSERT' | 'UPDATE' | 'DELETE'; id: string | null };

const subscribe = createSharedChannels<NotificationChange>();

/**
 * All listeners share one channel, which falls silent when its member signs out. Answers how to leave. A notification
 * that comes before `onListening` may be missed, so read them again then.
 */
export function subscribeToUserNotifications(
  userId: string,
  listener: (change: NotificationChange) => void,
  onListening?: () => void,
): () => void {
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
