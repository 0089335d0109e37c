import { getSupabaseSafe } from '@/core/backend/client';
import { REALTIME_CHANNEL, realtimeDmThreadChannel } from '@/core/realtime/channelNames';
import { createSharedChannels } from '@/core/realtime/sharedChannels';
import { confirmedMemberId } from '@/core/session/confirmedMember';
import type { DmMessage } from '@/domain/messages/dmMessage';

import { mapMessageRow } from './messageReads';

const subscribeToThread = createSharedChannels<DmMessage>();
const subscribeToInbox = createSharedChannels<void>();

/** `onListening` is called each time the feed is live: whatever came before it has to be read. */
export function subscribeToMessages(
  conversationId: string,
  onMessage: (message: DmMessage) => void,
  onListening?: () => void,
): () => void {
  const feed = {
    event: 'INSERT',
    schema: 'public',
    table: 'dm_messages',
    filter: `conversation_id=eq.${conversationId}`,
  } as const;
  return subscribeToThread(
    {
      name: realtimeDmThreadChannel(conversationId),
      bind(channel, deliver) {
        channel.on('postgres_changes', feed, async (change) => {
          const client = getSupabaseSafe();
          const message = client && (await mapMessageRow(client, change.new).catch(() => null));
          if (message) deliver(message);
        });
      },
    },
    onMessage,
    (status) => {
      if (status === 'SUBSCRIBED') onListening?.();
    },
  );
}

/** Tells of new conversations and messages, and of what the member's other devices have read. */
export function subscribeToInboxUpdates(onUpdate: () => void): () => void {
  const memberId = confirmedMemberId();
  if (!memberId) return () => undefined;
  // The member's own row in each conversation changes with every message.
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
      if (status === 'SUBSCRIBED') onUpdate();
    },
  );
}
