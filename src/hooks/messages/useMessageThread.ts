import { useFocusEffect, useIsFocused } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';

import { isAppInForeground, subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';
import { logDmThreadLoadFailed } from '@/core/telemetry/dmLog';
import { isPendingMessage } from '@/domain/messages/threadMessages';
import { arrangeThreadRows } from '@/domain/messages/threadRows';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { subscribeToMessages } from '@/services/messages/liveMessages';
import { pauseVoiceMessagePlayback } from '@/services/messages/voicePlayback';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { selectThread, useThreadStore } from '@/stores/messages/useThreadStore';

function useReadMark(conversationId: string, readThroughAt: string | undefined) {
  const isFocused = useIsFocused();

  useEffect(() => {
    if (!isFocused || !readThroughAt) return undefined;
    const markRead = () => {
      if (isAppInForeground()) void useConversationStore.getState().markAsRead(conversationId, readThroughAt);
    };
    markRead();
    return subscribeToForegroundReturn(markRead);
  }, [conversationId, isFocused, readThroughAt]);
}

async function loadThread(conversationId: string) {
  const result = await useThreadStore.getState().loadThread(conversationId);
  if (result.ok) return result;
  logDmThreadLoadFailed(result.error.code);
  // The member is no longer in the conversation, or a block has closed it.
  if (result.error.code === 'NOT_FOUND') useConversationStore.getState().removeConversation(conversationId);
  return result;
}

export function useMessageThread(conversationId: string) {
  // Offline, an expired session can't be renewed. The member still sees the messages stored on the device.
  const viewerId = useAuthSessionStore(resolveAuthSessionUserIdFromStore);
  const recent = useThreadStore((store) => store.recent);
  const older = useThreadStore((store) => store.older);
  const { conversation, messages, hasOlder } = useMemo(
    () => selectThread({ recent, older }, conversationId),
    [recent, older, conversationId],
  );
  const rows = useMemo(
    () => arrangeThreadRows(messages, conversation, viewerId),
    [messages, conversation, viewerId],
  );

  const { loadOlderMessages, receiveNews } = useThreadStore.getState();
  // Subscribes before the first read, and reads again when the subscription is active. So no message is missed.
  const listen = (readAgain: () => void) =>
    subscribeToMessages(
      conversationId,
      (news) => (news.hasChanged ? readAgain() : receiveNews(conversationId, news)),
      readAgain,
    );
  const read = useScopedRead(
    viewerId && conversationId,
    () => loadThread(conversationId),
    useWhileOpen([listen]),
  );

  const newestStored = messages.findLast((message) => !isPendingMessage(message));
  useReadMark(conversationId, newestStored?.timestamp);

  // When another screen opens, pause what is playing, and end a recording.
  useFocusEffect(useCallback(() => pauseVoiceMessagePlayback, []));

  const [olderState, setOlderState] = useState<'idle' | 'loading' | 'failed'>('idle');
  async function loadOlder() {
    if (olderState === 'loading') return;
    setOlderState('loading');
    const result = await loadOlderMessages(conversationId);
    setOlderState(result && !result.ok ? 'failed' : 'idle');
  }

  return {
    viewerId,
    conversation,
    rows,
    status: read.status,
    error: read.error,
    reload: read.reload,
    older: {
      hasMore: hasOlder && newestStored !== undefined,
      isLoadingMore: olderState === 'loading',
      hasFailed: olderState === 'failed',
      loadMore: () => void loadOlder(),
    },
  };
}
