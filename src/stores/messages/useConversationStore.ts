import { refreshAfterChange } from '@/core/async/inFlight';
import { raceTimeout } from '@/core/async/timeout';
import { createFailures } from '@/core/backend/failures';
import { type BackendResult, mapBackendResult } from '@/core/backend/result';
import { reloadOnChanges } from '@/core/realtime/reloadOnChanges';
import { createMemberStore } from '@/core/storage/memberStore';
import { logDmInboxSync } from '@/core/telemetry/dmLog';
import { SECOND_MS } from '@/core/time/durations';
import { mergeTexts } from '@/core/values/edits';
import { isTextRecord } from '@/core/values/read';
import { withoutKey } from '@/core/values/records';
import type { Conversation } from '@/domain/messages/conversation';
import { isConversationList } from '@/domain/messages/conversationRows';
import { countUnread } from '@/domain/messages/inboxList';
import { readWatermarkMicros } from '@/domain/messages/readWatermark';
import { getInbox } from '@/services/messages/conversations';
import { subscribeToInboxUpdates } from '@/services/messages/liveMessages';
import { markConversationRead } from '@/services/messages/readMarks';

const INBOX_SIZE = 50;
const FETCH_TIMEOUT_MS = 12 * SECOND_MS;
const RECONNECT_DELAYS_MS = [5 * SECOND_MS, 20 * SECOND_MS];
const PATIENCE = { quietMs: 1500, longestMs: 10 * SECOND_MS };

type Conversations = {
  conversations: Conversation[];
  drafts: Record<string, string>;
  /** How far the member has read each conversation. A mark is removed once the backend has answered it. */
  readMarks: Record<string, string>;
};

type ConversationActions = {
  /**
   * Reads the conversations and drafts that this device has stored. Until then, or until the first refresh, new drafts
   * aren't stored.
   */
  recallInbox: () => Promise<void>;
  refreshInbox: () => Promise<void>;
  markAsRead: (conversationId: string, readThroughAt?: string) => Promise<void>;
  updateConversation: (conversation: Conversation) => void;
  removeConversation: (conversationId: string) => void;
  setDraft: (conversationId: string, text: string) => void;
};

const fail = createFailures({ feature: 'dm', action: 'fetchInbox' });

const isOffline = (result: BackendResult<unknown> | null) =>
  result?.ok === false && result.error.code === 'NETWORK_ERROR';

async function fetchOnce(): Promise<BackendResult<Conversation[]>> {
  const controller = new AbortController();
  return raceTimeout(getInbox(INBOX_SIZE, controller.signal), FETCH_TIMEOUT_MS, () => {
    controller.abort();
    return fail.withCode('NETWORK_ERROR', 'inbox_fetch_timeout');
  });
}

const micros = (timestamp: string | undefined) => readWatermarkMicros(timestamp) ?? -Infinity;

/** The backend may have counted the unread messages before it received the newest read marks. */
const applyReadMarks = (conversations: Conversation[], readMarks: Record<string, string>) =>
  conversations.map((conversation) =>
    micros(readMarks[conversation.id]) >= micros(conversation.lastMessage.timestamp)
      ? { ...conversation, unreadCount: 0 }
      : conversation,
  );

let reconnects = 0;
let reconnectTimer: ReturnType<typeof setTimeout> | undefined;

export const useConversationStore = createMemberStore<Conversations, ConversationActions>({
  feature: 'dm',
  empty: { conversations: [], drafts: {}, readMarks: {} },
  stored: {
    conversations: { key: '@lumaroo/conversations_v1', isData: isConversationList },
    drafts: { key: '@lumaroo/dm_drafts_v1', isData: isTextRecord, isOnlyHere: true },
  },
  mergeStored: (stored, before, after) => ({
    ...after,
    drafts: mergeTexts(stored.drafts, before.drafts, after.drafts),
  }),

  async fetch() {
    let result = await fetchOnce();
    const looksEmptied = () =>
      result.ok && result.data.length === 0 && useConversationStore.getState().conversations.length > 0;
    if (isOffline(result) || looksEmptied()) result = await fetchOnce();
    return mapBackendResult(result, (conversations) => ({ conversations }));
  },
  join: ({ readMarks }, { conversations = [] }) => ({
    conversations: applyReadMarks(conversations, readMarks),
  }),

  actions({ get, recall, refresh, apply }) {
    async function sendReadMark(conversationId: string, mark: string): Promise<void> {
      const result = await markConversationRead(conversationId, mark);
      // If offline, keep the mark. The next refresh sends it.
      if (isOffline(result) || get().readMarks[conversationId] !== mark) return;
      apply(({ readMarks }) => ({ readMarks: withoutKey(readMarks, conversationId) }));
    }

    async function refreshInbox(): Promise<void> {
      const result = await refresh();
      if (result?.ok) {
        reconnects = 0;
        const { conversations } = get();
        logDmInboxSync({ conversations: conversations.length, unread: countUnread(conversations) });
        await Promise.all(Object.entries(get().readMarks).map((entry) => sendReadMark(...entry)));
        return;
      }
      const delay = RECONNECT_DELAYS_MS[reconnects];
      if (!isOffline(result) || delay === undefined) return;
      reconnects += 1;
      clearTimeout(reconnectTimer);
      reconnectTimer = setTimeout(() => void refreshInbox(), delay);
    }

    return {
      recallInbox: recall,
      refreshInbox,

      async markAsRead(conversationId, readThroughAt) {
        const shown = get().conversations.find(({ id }) => id === conversationId);
        const mark = readThroughAt ?? shown?.lastMessage.timestamp;
        if (!mark || micros(mark) <= micros(get().readMarks[conversationId] ?? shown?.lastReadTimestamp))
          return;
        apply(({ conversations, readMarks }) => {
          const marks = { ...readMarks, [conversationId]: mark };
          return { readMarks: marks, conversations: applyReadMarks(conversations, marks) };
        });
        await sendReadMark(conversationId, mark);
      },

      updateConversation: (conversation) =>
        apply(({ conversations }) => ({
          conversations: conversations.some(({ id }) => id === conversation.id)
            ? conversations.map((held) => (held.id === conversation.id ? conversation : held))
            : [conversation, ...conversations],
        })),

      removeConversation: (conversationId) =>
        apply(({ conversations, drafts }) => ({
          conversations: conversations.filter(({ id }) => id !== conversationId),
          drafts: withoutKey(drafts, conversationId),
        })),

      setDraft: (conversationId, text) =>
        apply(({ drafts }) => ({
          drafts: text ? { ...drafts, [conversationId]: text } : withoutKey(drafts, conversationId),
        })),
    };
  },
});

/** Call this after the inbox may have changed. */
export const catchUpWithInbox = () =>
  refreshAfterChange(useConversationStore.getState, useConversationStore.getState().refreshInbox);

export function startConversationRealtimeSubscription(): () => void {
  void useConversationStore.getState().recallInbox();
  return reloadOnChanges(subscribeToInboxUpdates, () => void catchUpWithInbox(), PATIENCE);
}
