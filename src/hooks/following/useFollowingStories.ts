import { useMemo } from 'react';

import { listFollowedKeys } from '@/domain/following/interestSubjects';
import type { StoryClipRow } from '@/domain/pulse/pools/storyClipRow';
import { buildFollowingStoriesPipeline, dedupeStoriesById } from '@/domain/stories/followingStories';
import {
  type FollowingScope,
  loadFollowingStoryRows,
  type ReadOptions,
} from '@/services/following/followingReads';
import { useContentSurfaceLiveHighlightsStore } from '@/stores/pulse/useContentSurfaceLiveHighlightsStore';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';

import { useFollowingRead } from './useFollowingRead';

export function useFollowingStories(scope: FollowingScope | null, isInView: boolean, limit: number) {
  const { refreshToken, optimisticRow } = useFollowingSceneFeedStore();
  const liveHighlightClips = useContentSurfaceLiveHighlightsStore((store) => store.clips);
  const {
    data: rows,
    isSettled,
    hasFailed,
    refresh,
  } = useFollowingRead(
    scope,
    isInView,
    (wanted, options: ReadOptions<StoryClipRow[]>) =>
      loadFollowingStoryRows(wanted, { refreshToken, limit }, options),
    `${limit}:${refreshToken}`,
  );

  const stories = useMemo(() => {
    if (!scope) return [];
    const { viewerUserId, followedSubjects } = scope;
    const followedUserIds = listFollowedKeys(followedSubjects, 'user');
    const justPublished: StoryClipRow[] = optimisticRow?.creatorId === viewerUserId ? [optimisticRow] : [];
    // Leave out people who were unfollowed since the last read.
    const current = (rows ?? []).filter(
      ({ creatorId = '' }) => creatorId === viewerUserId || followedUserIds.includes(creatorId),
    );
    const toStories = (clipRows: StoryClipRow[]) =>
      buildFollowingStoriesPipeline({
        clipRows,
        liveHighlightClips,
        followedUserIds,
        viewerUserId,
        maxItems: limit,
      });
    // Build the new scene's story separately, because its author's picture is missing until its row is read from the
    // backend.
    return dedupeStoriesById([justPublished, current].flatMap(toStories)).slice(0, limit);
  }, [limit, liveHighlightClips, optimisticRow, rows, scope]);

  return { stories, isSettled, hasFailed, refresh };
}
