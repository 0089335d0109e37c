import { useIsFocused } from 'expo-router';
import { useMemo } from 'react';

import { createBackendSuccess } from '@/core/backend/result';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useCreatePublishAttemptId } from '@/hooks/forms/useCreatePublishAttemptId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { createCrew, listPendingCrewInvites, respondCrewInvite } from '@/services/messages/crews';
import { useConversationStore } from '@/stores/messages/useConversationStore';

import { useCrewChange } from './useCrewChange';

export function useCrews() {
  const viewerId = useConfirmedMemberId();
  const conversations = useConversationStore((store) => store.conversations);
  const crews = useMemo(() => conversations.filter(({ type }) => type === 'group'), [conversations]);
  const read = useScopedRead(
    viewerId,
    async () => {
      const [invites] = await Promise.all([
        listPendingCrewInvites(),
        useConversationStore.getState().refreshInbox(),
      ]);
      return invites;
    },
    { isInView: useIsFocused() },
  );
  const { running, change } = useCrewChange(read.reload);
  const attemptId = useCreatePublishAttemptId();

  return {
    viewerId,
    crews,
    invites: read.data ?? [],
    isLoading: read.status === 'loading',
    error: read.error?.userMessage ?? null,
    reload: read.reload,
    running,
    create: (name: string, onCreated: (conversationId: string) => void) =>
      change(
        'create',
        async () => {
          const id = attemptId.peekOrCreate();
          const result = await createCrew(name, id);
          if (result.ok || !result.error.isUnanswered) return result;
          // If only the response got lost, the new group is in the inbox.
          await useConversationStore.getState().refreshInbox();
          const { conversations: known } = useConversationStore.getState();
          return known.some((crew) => crew.id === id) ? createBackendSuccess(id) : result;
        },
        (conversationId) => {
          attemptId.clear();
          onCreated(conversationId);
        },
      ),
    answer: (inviteId: string, accept: boolean, onJoined?: (conversationId: string) => void) =>
      change(
        inviteId,
        () => respondCrewInvite(inviteId, accept),
        (conversationId) => conversationId && onJoined?.(conversationId),
      ),
  };
}
