import { mapBackendResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { logActivityAsync } from '@/core/usage/activityLog';
import {
  type ContentLike,
  type EngagementContentType,
  getLikeKey,
  type LikeTarget,
} from '@/domain/social/engagement';
import { fetchLikedContentIds, likeContent, unlikeContent } from '@/services/social/engagement/likeService';

import { createEngagementList, isEngagementList } from './engagementList';

type Likes = { likes: ContentLike[] };

type LikeActions = {
  isLiked: (contentType: EngagementContentType, contentId: string) => boolean;
  toggleLike: (target: LikeTarget) => Promise<boolean>;
  loadLikes: () => Promise<void>;
};

function logLike({ contentType, contentId }: LikeTarget, isLiked: boolean, userId: string) {
  logActivityAsync({
    userId,
    activityType: isLiked ? 'like' : 'unlike',
    entityType: contentType,
    entityId: contentId,
  });
}

export const useLikeStore = createMemberStore<Likes, LikeActions>({
  feature: 'like',
  empty: { likes: [] },
  stored: { likes: { key: '@lumaroo/likes_v1', isData: isEngagementList } },
  fetch: async () => mapBackendResult(await fetchLikedContentIds(), (likes) => ({ likes })),

  actions(store) {
    const list = createEngagementList<Likes, LikeTarget>(store, {
      shadow: { flag: 'isLiked', delta: 'likeCountDelta' },
      keyOf: getLikeKey,
      contentIdOf: (target) => target.contentId,
      add: likeContent,
      remove: unlikeContent,
      onConfirmed: logLike,
      itemsOf: ({ likes }) => likes,
      withItems: (likes) => ({ likes }),
    });
    return {
      isLiked: (contentType, contentId) => list.has({ contentType, contentId }),
      toggleLike: list.toggle,
      loadLikes: list.refresh,
    };
  },
});
