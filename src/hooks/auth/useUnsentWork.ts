import { useEffect } from 'react';

import { isOptimisticComment } from '@/domain/comments/comment';
import { hasUnfinishedDraft } from '@/domain/create/createFlow';
import { isPendingMessage } from '@/domain/messages/threadMessages';
import { useCommentStore } from '@/stores/comments/useCommentStore';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { useThreadStore } from '@/stores/messages/useThreadStore';

const hasText = (texts: Record<string, string>) => Object.values(texts).some((text) => text.trim() !== '');

/** Signing out deletes this work from the device. */
export function useUnsentWork(): boolean {
  useEffect(() => {
    void useCreateFlowStore.getState().hydrate();
    void useConversationStore.getState().recallInbox();
    void useThreadStore.getState().recallThreads();
  }, []);

  const hasDraft = useCreateFlowStore(hasUnfinishedDraft);
  const hasHalfMessage = useConversationStore(({ drafts }) => hasText(drafts));
  const hasUnsentMessage = useThreadStore(({ recent }) =>
    Object.values(recent).some(({ messages }) => messages.some(isPendingMessage)),
  );
  const hasComment = useCommentStore(
    ({ comments, drafts }) => hasText(drafts) || comments.some(isOptimisticComment),
  );
  return hasDraft || hasHalfMessage || hasUnsentMessage || hasComment;
}
