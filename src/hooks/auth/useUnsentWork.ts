import { useEffect } from 'react';

import { isOptimisticComment } from '@/domain/comments/comment';
import { hasUnfinishedDraft } from '@/domain/create/createFlow';
import { isPendingMessage } from '@/domain/messages/threadMessages';
import { useCommentDraftStore } from '@/stores/comments/useCommentDraftStore';
import { useCommentStore } from '@/stores/comments/useCommentStore';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';
import { useConversationStore } from '@/stores/messages/useConversationStore';
import { useSceneReplyStore } from '@/stores/messages/useSceneReplyStore';
import { useThreadStore } from '@/stores/messages/useThreadStore';

type Store<Data> = { getState: () => Data & { readCopy: () => Promise<Data> } };

const hasText = (texts: string[]) => texts.some((text) => text.trim() !== '');

/** Also looks in the device's copy, because the work may be from another tab. */
async function contains<Data>(
  { getState }: Store<Data>,
  isUnsent: (data: Data) => boolean,
): Promise<boolean> {
  return isUnsent(getState()) || isUnsent(await getState().readCopy());
}

async function hasUnsentWork(): Promise<boolean> {
  const found = await Promise.all([
    contains(useCreateFlowStore, hasUnfinishedDraft),
    contains(useConversationStore, ({ drafts }) => hasText(Object.values(drafts))),
    contains(useThreadStore, ({ recent }) =>
      Object.values(recent).some(({ messages }) => messages.some(isPendingMessage)),
    ),
    contains(useSceneReplyStore, ({ replies }) => hasText(Object.values(replies).map(({ text }) => text))),
    contains(useCommentDraftStore, ({ drafts }) => hasText(Object.values(drafts))),
    contains(useCommentStore, ({ comments }) => comments.some(isOptimisticComment)),
  ]);
  return found.includes(true);
}

/** Returns a function that tells whether signing out would delete unsent work from the device. */
export function useUnsentWork(): () => Promise<boolean> {
  // This finds out whether drafts were published whose answer got lost. They aren't unsent then.
  useEffect(() => void useCreateFlowStore.getState().hydrate(), []);
  return hasUnsentWork;
}
