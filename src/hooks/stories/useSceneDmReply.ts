import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import {
  buildSceneReply,
  buildSceneReplyPendingPayload,
  canShowSceneReplyComposer,
  explainSceneReplyFailure,
  resolveSceneReplyRecipientUserId,
  type SceneReply,
} from '@/domain/messages/sceneReply';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { showAppAlert } from '@/platform/feedback/alerts';
import { resolveSceneReplyRecipientUserIdForStory } from '@/services/stories/sceneAuthor';
import { useCommentStore } from '@/stores/comments/useCommentStore';
import { useSceneReplyStore } from '@/stores/messages/useSceneReplyStore';
import { showToast } from '@/stores/shell/useAppToastStore';

/** Calls `onFailed` before showing an error. The story uses it to pause, so that the member can try again. */
export function useSceneDmReply(story: StoryItem, onFailed: () => void) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const viewerUserId = useSessionOwnerId();
  const { isBlockedUser } = useBlockedUserIds();
  const { running, attempt } = useSingleAttempt<'reply'>();
  const replyDraft = useSceneReplyStore(({ replies }) => replies[story.id]?.text ?? '');
  const { loadReplies, setReplyDraft, sendReply } = useSceneReplyStore.getState();

  useEffect(() => void loadReplies(), [loadReplies, viewerUserId]);

  const knownAuthor = resolveSceneReplyRecipientUserId(story);
  const lookup = useScopedValue(knownAuthor ? null : story.id, () =>
    resolveSceneReplyRecipientUserIdForStory(story),
  );
  const recipientUserId = knownAuthor ?? lookup.value ?? null;
  const isBlocked = isBlockedUser(recipientUserId);

  const failureTitle = t('dm.sceneReply.unavailableTitle');

  async function send(reply: SceneReply) {
    const result = await sendReply(reply);
    if (!result.ok) {
      onFailed();
      return alertFailure(failureTitle, explainSceneReplyFailure(result.error));
    }
    const { comment } = result.data;
    if (comment) useCommentStore.getState().upsertRealtimeComment(comment);
    showToast(t(comment ? 'dm.sceneReply.commentPosted' : 'dm.sceneReply.sent'));
  }

  async function reply(text: string) {
    const to = recipientUserId ?? (await resolveSceneReplyRecipientUserIdForStory(story).catch(() => null));
    if (!to || to === viewerUserId || isBlockedUser(to)) {
      onFailed();
      return showAppAlert(failureTitle, t('dm.sceneReply.failed'));
    }
    const written = buildSceneReply(story, to, text);
    await requireAuthAction(() => send(written), {
      actionType: 'send_message',
      targetId: to,
      payload: buildSceneReplyPendingPayload(written),
    });
  }

  return {
    canShowComposer: canShowSceneReplyComposer(story, { recipientUserId, viewerUserId, isBlocked }),
    placeholder: t(viewerUserId ? 'dm.sceneReply.placeholder' : 'dm.sceneReply.signInPlaceholder'),
    replyDraft,
    setReplyDraft: (text: string) => setReplyDraft(story.id, text),
    sendReply: (text: string) => attempt('reply', () => reply(text)),
    isSending: running !== null,
  };
}
