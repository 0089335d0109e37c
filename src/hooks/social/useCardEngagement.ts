import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EngagementContentType } from '@/domain/social/engagement';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { showToast } from '@/stores/shell/useAppToastStore';
import { getContentShadowKey, updateContentShadow } from '@/stores/social/contentShadow';

import { useCardCommentCount } from './useCardCommentCount';
import { useContentShadow } from './useContentShadow';
import { useContentLikeState, useContentRepostState } from './useEngagement';

type CardCounts = { likeCount?: number; repostCount?: number; commentCount?: number };

/**
 * The count of a reloaded feed may already include the member's like or repost. So every card of the item starts from
 * the count before the tap, and adds the change to it.
 */
export function useCardEngagement(
  contentType: EngagementContentType,
  contentId: string,
  { likeCount = 0, repostCount = 0, commentCount }: CardCounts,
) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const key = getContentShadowKey(contentType, contentId);
  const shadow = useContentShadow(key);
  const likeCountBase = shadow?.likeCountDelta ? (shadow.likeCountBase ?? likeCount) : likeCount;
  const repostCountBase = shadow?.repostCountDelta ? (shadow.repostCountBase ?? repostCount) : repostCount;

  const { toggleLike, ...like } = useContentLikeState(contentType, contentId, likeCountBase);
  const { toggleRepost, ...repost } = useContentRepostState(contentType, contentId, repostCountBase);

  async function toggle(actionType: 'like' | 'repost', write: () => Promise<boolean>) {
    updateContentShadow(key, { likeCountBase, repostCountBase });
    const isDone = await requireAuthAction(write, {
      actionType,
      targetId: contentId,
      payload: { contentType },
    });
    if (isDone === false) showToast(t('pulse.actionFailed'));
  }

  return {
    ...like,
    ...repost,
    commentCount: useCardCommentCount(contentType, contentId, commentCount),
    onLikePress: () => void toggle('like', toggleLike),
    onRepostPress: () => void toggle('repost', toggleRepost),
  };
}
