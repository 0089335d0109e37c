import { type CommentTarget, getCommentKey } from '@/domain/comments/comment';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { useResumedPress } from '@/hooks/auth/useResumedPress';

const pressOf = (target: CommentTarget) => `comment:${getCommentKey(target)}`;

export function useSignInToComment(target: CommentTarget): () => void {
  const { requireAuthAction } = useRequireAuthAction();
  return () =>
    void requireAuthAction(() => undefined, {
      actionType: 'comment',
      targetId: target.contentId,
      press: pressOf(target),
    });
}

export function useResumedComment(target: CommentTarget, begin: () => void): void {
  useResumedPress(pressOf(target), begin);
}
