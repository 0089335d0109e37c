import { mapBackendResult } from '@/core/backend/result';
import { createMemberStore } from '@/core/storage/memberStore';
import { logActivityAsync } from '@/core/usage/activityLog';
import {
  type ContentRepost,
  type EngagementContentType,
  getRepostKey,
  type RepostTarget,
} from '@/domain/social/engagement';
import {
  fetchRepostedContentIds,
  repostContent,
  unrepostContent,
} from '@/services/social/engagement/repostService';

import { createEngagementList, isEngagementList } from './engagementList';

type Reposts = { reposts: ContentRepost[] };

type RepostActions = {
  isReposted: (originalContentType: EngagementContentType, originalContentId: string) => boolean;
  toggleRepost: (target: RepostTarget) => Promise<boolean>;
  loadReposts: () => Promise<void>;
};

function logRepost(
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
}

export const useRepostStore = createMemberStore<Reposts, RepostActions>({
  feature: 'repost',
  empty: { reposts: [] },
  stored: { reposts: { key: '@lumaroo/reposts_v1', isData: isEngagementList } },
  fetch: async () => mapBackendResult(await fetchRepostedContentIds(), (reposts) => ({ reposts })),

  actions(store) {
    const list = createEngagementList<Reposts, RepostTarget>(store, {
      shadow: { flag: 'isReposted', delta: 'repostCountDelta' },
      keyOf: getRepostKey,
      contentIdOf: (target) => target.originalContentId,
      add: repostContent,
      remove: unrepostContent,
      onConfirmed: logRepost,
      itemsOf: ({ reposts }) => reposts,
      withItems: (reposts) => ({ reposts }),
    });
    return {
      isReposted: (originalContentType, originalContentId) =>
        list.has({ originalContentType, originalContentId }),
      toggleRepost: list.toggle,
      loadReposts: list.refresh,
    };
  },
});
