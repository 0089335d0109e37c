import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EngagementContentType } from '@/domain/social/engagement';
import { useRequireAuthAction } from '@/hooks/auth/useRequireAuthAction';
import { showToast } from '@/stores/shell/useAppToastStore';
import {
  type ContentShadow,
  getContentShadow,
  getContentShadowKey,
  placeChange,
  updateContentShadow,
} from '@/stores/social/contentShadow';

import { useCardCommentCount } from './useCardCommentCount';
import { useContentShadow } from './useContentShadow';
import { useContentLikeState, useContentRepostState } from './useEngagement';

type CardCounts = { likeCount?: number; repostCount?: number; commentCount?: number };

function placeChanges({ likeCount = 0, repostCount = 0 }: CardCounts, shadow: ContentShadow = {}) {
  const likes = placeChange(likeCount, shadow.likeCountBase, shadow.likeCountDelta);
  const reposts = placeChange(repostCount, shadow.repostCountBase, shadow.repostCountDelta);
  return {
    likeCountBase: likes.base,
    likeCountDelta: likes.delta,
    repostCountBase: reposts.base,
    repostCountDelta: reposts.delta,
  };
}

/**
 * The count of a reloaded feed may already include the member's like or repost. So every card of the item starts from
 * the count before the tap, and adds the change to it, until it gets a count that must be newer than the change.
 */
export function useCardEngagement(contentType: EngagementContentType, contentId: string, counts: CardCounts) {
  const { t } = useAppTranslation();
  const { requireAuthAction } = useRequireAuthAction();
  const key = getContentShadowKey(contentType, contentId);
  const shown = placeChanges(counts, useContentShadow(key));

  const { toggleLike, isLiked } = useContentLikeState(contentType, contentId);
  const { toggleRepost, isReposted } = useContentRepostState(contentType, contentId);

  async function toggle(actionType: 'like' | 'repost', write: () => Promise<boolean>) {
    updateContentShadow(key, placeChanges(counts, getContentShadow(key)));
    const isDone = await requireAuthAction(write, {
      actionType,
      targetId: contentId,
      payload: { contentType },
    });
    if (isDone === false) showToast(t('pulse.actionFailed'));
  }

  return {
    isLiked,
    isReposted,
    likeCount: Math.max(0, shown.likeCountBase + shown.likeCountDelta),
    repostCount: Math.max(0, shown.repostCountBase + shown.repostCountDelta),
    commentCount: useCardCommentCount(contentType, contentId, counts.commentCount),
    onLikePress: () => void toggle('like', toggleLike),
    onRepostPress: () => void toggle('repost', toggleRepost),
  };
}
