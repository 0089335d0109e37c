import { getSupabaseSafe } from '@/core/backend/client';
import { REALTIME_CHANNEL, realtimeDmThreadChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import { trimToNull } from '@/core/text/trim';
import { readRecord } from '@/core/values/read';
import type { DmMessage } from '@/domain/messages/dmMessage';

import { mapMessageRow, readArrivedMessage } from './messageReads';

export type ThreadNews = {
  message?: DmMessage;
  readThrough?: { userId: string; timestamp: string };
  /** A member joined, or a message was deleted. Read the thread again. */
  hasChanged?: true;
};

const subscribeToThread = createSharedChannels<ThreadNews>();
const subscribeToInbox = createSharedChannels<void>();

/**
 * `onListening` is called each time the feed connects. Reload the messages then, because earlier ones may have been
 * missed.
 */
export function subscribeToMessages(
  conversationId: string,
  onNews: (news: ThreadNews) => void,
  onListening?: () => void,
): () => void {
  const inThread = { schema: 'public', filter: `conversation_id=eq.${conversationId}` } as const;
  const messages = { ...inThread, event: 'INSERT', table: 'dm_messages' } as const;
  const readMarks = { ...inThread, event: 'UPDATE', table: 'dm_conversation_participants' } as const;
  const joins = { ...readMarks, event: 'INSERT' } as const;
  return subscribeToThread(
    {
      name: realtimeDmThreadChannel(conversationId),
      options: { config: { private: true } },
      bind(channel, deliver) {
        channel.on('postgres_changes', messages, async (change) => {
          const client = getSupabaseSafe();
          const message =
            client &&
            (await readArrivedMessage(client, change.new)
              .then((row) => mapMessageRow(client, row))
              .catch(() => null));
          if (message) deliver({ message });
        });
        channel.on('postgres_changes', readMarks, (change) => {
          const { user_id, last_read_at } = readRecord(change.new);
          const userId = trimToNull(user_id);
          const timestamp = trimToNull(last_read_at);
          if (userId && timestamp) deliver({ readThrough: { userId, timestamp } });
        });
        channel.on('postgres_changes', joins, () => deliver({ hasChanged: true }));
        channel.on('broadcast', { event: 'changed' }, () => deliver({ hasChanged: true }));
      },
    },
    onNews,
    (status) => {
      if (status === 'SUBSCRIBED') onListening?.();
    },
  );
}

/** `onListening` is called when the feed connects, because earlier changes may have been missed. */
export function subscribeToInboxUpdates(onUpdate: () => void, onListening: () => void): () => void {
  const memberId = confirmedMemberId();
  if (!memberId) return () => undefined;
  // Each new message also updates the member's own row in that conversation, so it is enough to watch those rows.
  const feed = {
    event: '*',
    schema: 'public',
    table: 'dm_conversation_participants',
    filter: `user_id=eq.${memberId}`,
  } as const;
  return subscribeToInbox(
    {
      name: REALTIME_CHANNEL.dmInbox,
      bind: (channel, deliver) => channel.on('postgres_changes', feed, () => deliver()),
    },
    onUpdate,
    (status) => {
      if (status === 'SUBSCRIBED') onListening();
    },
  );
}
