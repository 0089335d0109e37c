import { create } from 'zustand';

import { logActivityAsync } from '@/core/usage/activityLog';
import {
  type ContentLike,
  type EngagementContentType,
  getLikeKey,
  type LikeTarget,
} from '@/domain/social/engagement';
import { emitContentLiked } from '@/services/social/contentEvents';
import { fetchLikedContentIds, likeContent, unlikeContent } from '@/services/social/engagement/likeService';

import { createEngagementList, type EngagementStatus } from './engagementList';

type LikeState = EngagementStatus & {
  likes: ContentLike[];
  isLiked: (contentType: EngagementContentType, contentId: string) => boolean;
  toggleLike: (target: LikeTarget) => Promise<boolean>;
  loadLikes: () => Promise<void>;
  refreshLikes: () => Promise<void>;
  clearOnLogout: (ownerId?: string) => Promise<void>;
};

function announceLike({ contentType, contentId }: LikeTarget, isLiked: boolean, userId: string) {
  logActivityAsync({
    userId,
    activityType: isLiked ? 'like' : 'unlike',
    entityType: contentType,
    entityId: contentId,
  });
  emitContentLiked({ userId, contentType, contentId, isLiked, likeCount: 0 });
}

export const useLikeStore = create<LikeState>((set, get) => {
  const list = createEngagementList<LikeTarget>({
    feature: 'like',
    storageKey: '@lumaroo/likes_v1',
    shadow: { flag: 'isLiked', delta: 'likeCountDelta' },
    keyOf: getLikeKey,
    contentIdOf: (target) => target.contentId,
    add: likeContent,
    remove: unlikeContent,
    fetchAll: fetchLikedContentIds,
    onConfirmed: announceLike,
    getItems: () => get().likes,
    setItems: (likes) => set({ likes }),
    setStatus: set,
  });

  return {
    likes: [],
    isRefreshing: false,
    hydrated: false,
    isLiked: (contentType, contentId) => list.has({ contentType, contentId }),
    toggleLike: list.toggle,
    loadLikes: list.load,
    refreshLikes: list.refresh,
    clearOnLogout: list.clearOnLogout,
  };
});
