import { create } from 'zustand';

import { logActivityAsync } from '@/core/usage/activityLog';
import {
  type ContentRepost,
  type EngagementContentType,
  getRepostKey,
  type RepostTarget,
} from '@/domain/social/engagement';
import { emitContentReposted } from '@/services/social/contentEvents';
import {
  fetchRepostedContentIds,
  repostContent,
  unrepostContent,
} from '@/services/social/engagement/repostService';

import { createEngagementList, type EngagementStatus } from './engagementList';

type RepostState = EngagementStatus & {
  reposts: ContentRepost[];
  isReposted: (originalContentType: EngagementContentType, originalContentId: string) => boolean;
  toggleRepost: (target: RepostTarget) => Promise<boolean>;
  loadReposts: () => Promise<void>;
  refreshReposts: () => Promise<void>;
  clearOnLogout: (ownerId?: string) => Promise<void>;
};

function announceRepost(
  { originalContentType, originalContentId }: RepostTarget,
  isReposted: boolean,
  userId: string,
) {
  logActivityAsync({
    userId,
    activityType: isReposted ? 'repost' : 'unrepost',
    entityType: originalContentType,
    entityId: originalContentId,
  });
  emitContentReposted({ userId, originalContentType, originalContentId, isReposted, repostCount: 0 });
}

export const useRepostStore = create<RepostState>((set, get) => {
  const list = createEngagementList<RepostTarget>({
    feature: 'repost',
    storageKey: '@lumaroo/reposts_v1',
    shadow: { flag: 'isReposted', delta: 'repostCountDelta' },
    keyOf: getRepostKey,
    contentIdOf: (target) => target.originalContentId,
    add: repostContent,
    remove: unrepostContent,
    fetchAll: fetchRepostedContentIds,
    onConfirmed: announceRepost,
    getItems: () => get().reposts,
    setItems: (reposts) => set({ reposts }),
    setStatus: set,
  });

  return {
    reposts: [],
    isRefreshing: false,
    hydrated: false,
    isReposted: (originalContentType, originalContentId) =>
      list.has({ originalContentType, originalContentId }),
    toggleRepost: list.toggle,
    loadReposts: list.load,
    refreshReposts: list.refresh,
    clearOnLogout: list.clearOnLogout,
  };
});
