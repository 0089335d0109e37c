import { type CommentTarget, getCommentKey } from '@/domain/comments/comment';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useResumedPress } from '@/hooks/auth/useResumedPress';

const pressOf = (target: CommentTarget) => `comment:${getCommentKey(target)}`;

/** For the button that guests see instead of the comment field. */
export function useSignInToComment(target: CommentTarget): () => void {
  const { requireAuthAction } = useRequireAuthAction();
  return () =>
    void requireAuthAction(() => undefined, {
      actionType: 'comment',
      targetId: target.contentId,
      press: pressOf(target),
    });
}

/** Opens the comment field for a member who signed in to comment here. */
export function useResumedComment(target: CommentTarget, begin: () => void): void {
  useResumedPress(pressOf(target), begin);
}
