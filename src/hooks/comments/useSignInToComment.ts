import { type CommentTarget, getCommentKey } from '@/domain/comments/comment';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useResumedPress } from '@/hooks/auth/useResumedPress';

const pressOf = (target: CommentTarget) => `comment:${getCommentKey(target)}`;

/** For the button that guests have in place of a field to write in. */
export function useSignInToComment(target: CommentTarget): () => void {
  const { requireAuthAction } = useRequireAuthAction();
  return () =>
    void requireAuthAction(() => undefined, {
      actionType: 'comment',
      targetId: target.contentId,
      press: pressOf(target),
    });
}

/** Lets whoever signed in to write here begin at once. */
export function useResumedComment(target: CommentTarget, begin: () => void): void {
  useResumedPress(pressOf(target), begin);
}
