import { useCallback, useMemo, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { Comment, CommentContentType } from '@/domain/comments/comment';
import type { ReactionSummary } from '@/domain/comments/reactions';
import { resolveReplyPreview } from '@/domain/comments/replyPreview';
import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { showAppAlert } from '@/platform/feedback/alerts';
import { showActionMenu } from '@/stores/shell/useActionMenuStore';
import { showToast } from '@/stores/shell/useAppToastStore';
import { reportContent } from '@/stores/social/reportContent';

import { useCommentReactions } from './useCommentReactions';
import { useContentComments } from './useContentComments';

export const REPORT_REASONS = ['spam_or_scam', 'harassment', 'safety', 'child_safety'] as const;

export type CommentThread = ReturnType<typeof useCommentThread>;
export type CommentActions = CommentThread['actions'];

export function useCommentThread(contentType: CommentContentType, contentId: string) {
  const { t } = useAppTranslation();
  const content = useContentComments(contentType, contentId);
  const { addComment, deleteComment, viewerId } = content;
  const { blockedUserIds } = useBlockedUserIds();
  const comments = useMemo(
    () => content.comments.filter(({ userId }) => !blockedUserIds.has(userId)),
    [content.comments, blockedUserIds],
  );
  const { reactionsByCommentId, toggleReaction } = useCommentReactions(
    content.target,
    comments.map(({ id }) => id),
    viewerId,
  );
  const [replyToId, setReplyToId] = useState<string | null>(null);

  const actions = useMemo(() => {
    async function remove(comment: Comment) {
      if (!(await deleteComment(comment.id))) showToast(t('comments.deleteFailed'));
    }

    return {
      reply: (comment: Comment) => setReplyToId(comment.id),
      retry: (comment: Comment) =>
        void addComment(comment, ({ key, isUnanswered }) =>
          showToast(t(isUnanswered ? 'errors.unanswered' : key)),
        ),
      discard: (comment: Comment) => void remove(comment),
      react: (comment: Comment, reaction: ReactionSummary) =>
        void toggleReaction(comment.id, reaction).then((outcome) => {
          if (typeof outcome === 'object') showToast(outcome.failure);
        }),
      confirmDelete: (comment: Comment) =>
        showAppAlert(t('comments.deleteTitle'), t('comments.deleteBody'), [
          { text: t('common.cancel'), style: 'cancel' },
          { text: t('common.delete'), style: 'destructive', onPress: () => void remove(comment) },
        ]),
      report: (comment: Comment) =>
        showActionMenu(t('comments.reportTitle'), undefined, [
          ...REPORT_REASONS.map((reason) => ({
            text: t(`comments.reportReasons.${reason}`),
            onPress: () => void reportContent({ targetType: 'comment', targetId: comment.id, reason }),
          })),
          { text: t('common.cancel'), style: 'cancel' },
        ]),
    };
  }, [addComment, deleteComment, toggleReaction, t]);

  const replyPreview = resolveReplyPreview(comments, replyToId);
  return {
    ...content,
    comments,
    commentCount: comments.length,
    reactionsByCommentId,
    actions,
    replyTo: replyPreview && replyToId ? { id: replyToId, ...replyPreview } : null,
    cancelReply: useCallback(() => setReplyToId(null), []),
  };
}
