import { useMemo } from 'react';

import { resolveAsyncListPhase } from '@/core/async/listPhase';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { countUnread, sortConversations } from '@/domain/messages/inboxList';
import { useConversationStore } from '@/stores/messages/useConversationStore';

export function useConversations() {
  // Offline, an expired session can't be renewed. The member still sees the conversations stored on the device.
  const viewerId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const held = useConversationStore((store) => store.conversations);
  // The device's list is also empty if the inbox was never loaded.
  const hasLoaded = useConversationStore((store) => store.lastRefreshedAt !== null);
  const isRefreshing = useConversationStore((store) => store.isRefreshing);
  const hasFailed = useConversationStore((store) => store.error !== null);
  const conversations = useMemo(() => sortConversations(held), [held]);

  return {
    viewerId,
    conversations,
    hasFailed,
    phase: resolveAsyncListPhase({
      isLoading: isRefreshing,
      hasError: hasFailed,
      hasLoaded,
      itemCount: conversations.length,
    }),
    refresh: useConversationStore.getState().refreshInbox,
  };
}

export function useUnreadMessageCount(): number {
  return useConversationStore((store) => countUnread(store.conversations));
}
