import { createKeyedQueue } from '@/core/async/queue';
import { createClientMutationId } from '@/core/backend/mutationId';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount, currentSessionOwnerId } from '@/core/session/account';
import { createMemberStore } from '@/core/storage/memberStore';
import { isSameValue, mergeListEdits } from '@/core/values/edits';
import { sortByDescending } from '@/core/values/lists';
import { isOneOf, isRecord, readArray, readRecord } from '@/core/values/read';
import { withoutKey } from '@/core/values/records';
import type { Conversation } from '@/domain/messages/conversation';
import type { DmMessage } from '@/domain/messages/dmMessage';
import {
  arrangeMessages,
  createPendingMessage,
  isPendingMessage,
  keepNames,
  mergeNewestMessages,
} from '@/domain/messages/threadMessages';
import { DM_VOICE_BODY } from '@/domain/messages/voiceMessage';
import { fetchOlderMessages, getConversation, type MessageThread } from '@/services/messages/conversations';
import type { ThreadNews } from '@/services/messages/liveMessages';
import { type OutgoingMedia, sendMediaMessage } from '@/services/messages/sendMediaMessage';
import { sendMessage } from '@/services/messages/sendMessage';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

import { useConversationStore } from './useConversationStore';

const MAX_STORED_THREADS = 24;
const MAX_STORED_MESSAGES = 50;

/** The part of a thread that is stored on the device: the newest messages, and unsent ones. */
type RecentThread = {
  conversation: Conversation | null;
  messages: DmMessage[];
  hasOlder: boolean;
  cachedAt: number;
};

type Threads = {
  recent: Record<string, RecentThread>;
  /** Earlier messages, which aren't stored on the device. */
  older: Record<string, { messages: DmMessage[]; hasOlder: boolean }>;
};

type ThreadActions = {
  recallThreads: () => Promise<void>;
  loadThread: (conversationId: string) => Promise<BackendResult<MessageThread>>;
  loadOlderMessages: (conversationId: string) => Promise<BackendResult<unknown> | null>;
  receiveNews: (conversationId: string, news: ThreadNews) => void;
  send: (conversationId: string, message: { text: string } | OutgoingMedia) => Promise<boolean>;
  retryMessage: (message: DmMessage) => Promise<boolean>;
  /** For a message that couldn't be sent. */
  discardMessage: (message: DmMessage) => void;
  forgetThread: (conversationId: string) => void;
};

const isThreadRecord = (data: unknown): data is Threads['recent'] =>
  isRecord(data) &&
  Object.values(data).every((thread) => {
    const { messages, cachedAt } = readRecord(thread);
    return (
      typeof cachedAt === 'number' &&
      readArray(messages).every((message) => isRecord(readRecord(message).content)) &&
      Array.isArray(messages)
    );
  });

const findInInbox = (conversationId: string) =>
  useConversationStore.getState().conversations.find(({ id }) => id === conversationId);

const NO_THREAD: RecentThread = { conversation: null, messages: [], hasOlder: true, cachedAt: 0 };

/** Returns the oldest message first. */
export function selectThread({ recent, older }: Threads, conversationId: string) {
  const thread = recent[conversationId] ?? NO_THREAD;
  const before = older[conversationId];
  return {
    conversation: thread.conversation,
    messages: before ? [...before.messages, ...thread.messages] : thread.messages,
    hasOlder: before?.hasOlder ?? thread.hasOlder,
  };
}

/** Splits the thread into the part that is stored on the device and the earlier messages. */
function keepThread(
  { recent, older }: Threads,
  conversationId: string,
  change: Partial<Omit<RecentThread, 'cachedAt'>>,
): Threads {
  const thread = { ...selectThread({ recent, older }, conversationId), ...change };
  const { isRemoved } = useWithdrawalStore.getState();
  const messages = thread.messages.filter((message) => !isRemoved(message));
  const storedCount = messages.filter((message) => !isPendingMessage(message)).length;
  const start = Math.max(0, storedCount - MAX_STORED_MESSAGES);
  const kept: RecentThread = {
    conversation: thread.conversation,
    messages: messages.slice(start),
    hasOlder: thread.hasOlder || start > 0,
    cachedAt: Date.now(),
  };
  // Prefer threads with unsent messages, because those messages exist only on this device.
  const newest = sortByDescending(
    Object.entries({ ...recent, [conversationId]: kept }),
    ([, { messages }]) => Number(messages.some(isPendingMessage)),
    ([, { cachedAt }]) => cachedAt,
  ).slice(0, MAX_STORED_THREADS);
  return {
    recent: Object.fromEntries(newest),
    older: {
      ...older,
      [conversationId]: { messages: messages.slice(0, start), hasOlder: thread.hasOlder },
    },
  };
}

function changeMessage(threads: Threads, { conversationId, id }: DmMessage, change: Partial<DmMessage>) {
  return keepThread(threads, conversationId, {
    messages: selectThread(threads, conversationId).messages.map((message) =>
      message.id === id ? { ...message, ...change } : message,
    ),
  });
}

const addMessages = (threads: Threads, conversationId: string, added: DmMessage[]) =>
  keepThread(threads, conversationId, {
    messages: arrangeMessages([...selectThread(threads, conversationId).messages, ...added]),
  });

const listUnsent = (thread?: RecentThread) => thread?.messages.filter(isPendingMessage) ?? [];

/**
 * Merges this tab's edits into the threads that another browser tab has stored. Unsent messages of both tabs are kept.
 * The other messages are replaced as a whole, because two partial copies of a thread could have a gap between them.
 */
function mergeThreads(stored: Threads, before: Threads, after: Threads): Threads {
  let recent = stored.recent;
  for (const id of Object.keys({ ...before.recent, ...after.recent })) {
    const [held, shown, edited] = [stored.recent[id], before.recent[id], after.recent[id]];
    if (isSameValue(shown, edited)) continue;
    const unsent = mergeListEdits(listUnsent(held), listUnsent(shown), listUnsent(edited));
    const thread = edited ?? (unsent.length > 0 ? held : undefined);
    const sent = thread?.messages.filter((message) => !isPendingMessage(message)) ?? [];
    recent = thread
      ? { ...recent, [id]: { ...thread, messages: arrangeMessages([...sent, ...unsent]) } }
      : withoutKey(recent, id);
  }
  return { ...after, recent };
}

const MEDIA_TEXTS = { image: 'Photo', voice: DM_VOICE_BODY, video: '📹 Video' };

const describeMedia = (media: OutgoingMedia): DmMessage['content'] => ({
  text: media.caption?.trim() || MEDIA_TEXTS[media.type],
  pulseCaption: media.caption,
  mediaUrl: media.localUri,
  localUri: media.localUri,
  mediaWidth: media.width,
  mediaHeight: media.height,
  duration: media.durationMs,
  mimeType: media.mimeType,
});

const isMedia = (type: DmMessage['type']): type is OutgoingMedia['type'] =>
  isOneOf(type, ['image', 'voice', 'video']);

function deliver({ conversationId, type, content, clientMutationId }: DmMessage) {
  if (!isMedia(type)) return sendMessage(conversationId, content.text, { clientMutationId });
  const media: OutgoingMedia = {
    type,
    localUri: content.localUri ?? '',
    width: content.mediaWidth,
    height: content.mediaHeight,
    durationMs: content.duration,
    mimeType: content.mimeType,
    caption: content.pulseCaption,
  };
  return sendMediaMessage(conversationId, media, clientMutationId);
}

export const useThreadStore = createMemberStore<Threads, ThreadActions>({
  feature: 'dm',
  empty: { recent: {}, older: {} },
  stored: { recent: { key: '@lumaroo/dm_thread_cache_v1', isData: isThreadRecord, isOnlyHere: true } },
  mergeStored: mergeThreads,

  actions({ get, recall, refresh, apply }) {
    const sending = new Set<string>();
    /** The backend orders messages by arrival. So each text waits for the previous text, but not for a slow video. */
    const turns = createKeyedQueue();

    async function attempt(message: DmMessage): Promise<boolean> {
      const account = captureAccount();
      sending.add(message.id);
      const result = await turns
        .run(isMedia(message.type) ? message.id : message.conversationId, async () =>
          account.isCurrent() ? deliver(message) : null,
        )
        .finally(() => sending.delete(message.id));
      if (!result || !account.isCurrent()) return false;
      apply((threads) => {
        if (result.ok) return addMessages(threads, message.conversationId, [result.data]);
        const { userMessage, recoverable: canRetry } = result.error;
        return changeMessage(threads, message, { status: 'failed', failure: { userMessage, canRetry } });
      });
      // The member may have lost access to the conversation meanwhile. Reload the thread, which then shows that.
      if (!result.ok && result.error.code === 'RLS_DENIED') await loadThread(message.conversationId);
      return result.ok;
    }

    function failInterruptedSends(): void {
      const interrupted = Object.values(get().recent)
        .flatMap(({ messages }) => messages)
        .filter(({ id, status }) => status === 'sending' && !sending.has(id));
      for (const message of interrupted)
        apply((threads) =>
          changeMessage(threads, message, { status: 'failed', failure: { canRetry: true } }),
        );
    }

    const forgetThread = (conversationId: string) =>
      apply(({ recent, older }) => ({
        recent: withoutKey(recent, conversationId),
        older: withoutKey(older, conversationId),
      }));

    async function loadThread(conversationId: string) {
      const account = captureAccount();
      if (!get().hydrated) {
        await refresh();
        failInterruptedSends();
      }
      const asked = selectThread(get(), conversationId).messages;
      const result = await getConversation(conversationId);
      if (!account.isCurrent()) return result;
      if (result.ok) {
        apply((threads) => {
          const held = selectThread(threads, conversationId);
          const thread = result.data.hasNames
            ? result.data
            : keepNames(result.data, held.conversation ?? findInInbox(conversationId));
          const { messages, keptOlder } = mergeNewestMessages(held.messages, asked, thread);
          return keepThread(threads, conversationId, {
            conversation: thread.conversation,
            messages,
            hasOlder: keptOlder ? held.hasOlder : thread.hasOlder,
          });
        });
      } else if (result.error.code === 'NOT_FOUND') forgetThread(conversationId);
      return result;
    }

    return {
      recallThreads: recall,
      loadThread,
      forgetThread,

      async loadOlderMessages(conversationId) {
        const { messages, hasOlder } = selectThread(get(), conversationId);
        const [first] = messages;
        if (!first || !hasOlder || isPendingMessage(first)) return null;

        const account = captureAccount();
        const result = await fetchOlderMessages(conversationId, first.timestamp);
        if (result.ok && account.isCurrent()) {
          apply((threads) =>
            keepThread(addMessages(threads, conversationId, result.data.messages), conversationId, {
              hasOlder: result.data.hasOlder,
            }),
          );
        }
        return result;
      },

      receiveNews: (conversationId, { message, readThrough }) =>
        apply((threads) => {
          if (message) return addMessages(threads, conversationId, [message]);
          const { conversation } = selectThread(threads, conversationId);
          if (!readThrough || conversation?.participants[0]?.id !== readThrough.userId) return {};
          return keepThread(threads, conversationId, {
            conversation: { ...conversation, otherLastReadTimestamp: readThrough.timestamp },
          });
        }),

      async send(conversationId, outgoing) {
        const senderId = currentSessionOwnerId();
        if (!senderId || ('text' in outgoing && !outgoing.text.trim())) return false;
        const message = createPendingMessage({
          conversationId,
          sender: { id: senderId, name: '', avatar: '' },
          clientMutationId: createClientMutationId(),
          ...('text' in outgoing
            ? { type: 'text', content: { text: outgoing.text.trim() } }
            : { type: outgoing.type, content: describeMedia(outgoing) }),
        });
        apply((threads) => addMessages(threads, conversationId, [message]));
        return attempt(message);
      },

      async retryMessage(message) {
        if (message.status !== 'failed' || !isPendingMessage(message) || sending.has(message.id))
          return false;
        apply((threads) => changeMessage(threads, message, { status: 'sending', failure: undefined }));
        return attempt(message);
      },

      discardMessage({ id, conversationId, clientMutationId, failure }) {
        apply((threads) =>
          keepThread(threads, conversationId, {
            messages: selectThread(threads, conversationId).messages.filter((other) => other.id !== id),
          }),
        );
        // The message may have been sent, and only the response got lost.
        if (clientMutationId && failure?.canRetry)
          void useWithdrawalStore.getState().withdraw({ type: 'message', clientMutationId });
      },
    };
  },
});
