import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { PulseRsvpActivityItem } from '@/domain/pulse/activity/activityTypes';
import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import type { PulseFeedPost } from '@/domain/pulse/screen/feedRows';
import type { PulseFollowingUpdate } from '@/domain/pulse/screen/followingUpdates';
import { resolvePulseEmptyActions } from '@/domain/pulse/screen/travelCues';
import { navigateToPulsePostDetail } from '@/services/pulse/navigation/postNavigation';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { navigateToPulseEventDetail } from './eventNavigation';
import { useOpenPulseClip } from './useOpenPulseClip';
import type { PulseTab } from './usePulseTab';

export type PulseTabActions = ReturnType<typeof usePulseTabActions>;

export type PulseListName = 'highlights' | 'live' | 'activity';

/** `openEvent`, `openActivity` and `openPost` are memoized, because memoized cards receive them. */
export function usePulseTabActions({ feed }: PulseTab) {
  const router = useRouter();
  const playClip = useOpenPulseClip();
  const { allLiveClips, tabLiveClips, userMediaClips, posts, tabContext } = feed;
  const { primaryAction } = resolvePulseEmptyActions(tabContext);

  const openEvent = useCallback((eventId: string) => navigateToPulseEventDetail(router, eventId), [router]);

  const openActivity = useCallback(
    (activity: PulseRsvpActivityItem) => navigateToPulseEventDetail(router, activity.eventId, { activity }),
    [router],
  );

  const openPost = useCallback(
    (post: PulseFeedPost) => {
      const clip = userMediaClips.find(({ id }) => id === post.clipId);
      if (clip) void playClip(clip, userMediaClips);
      else navigateToPulsePostDetail(router, post);
    },
    [playClip, router, userMediaClips],
  );

  function openUpdate({ clipId, postId, eventId }: PulseFollowingUpdate) {
    const clip = allLiveClips.find(({ id }) => id === clipId);
    const post = posts.find(({ id }) => id === postId);
    if (clip) void playClip(clip, [clip]);
    else if (post) openPost(post);
    else if (eventId) openEvent(eventId);
  }

  function search() {
    useHomeNavigationStore.getState().requestHomeEventSearch('');
    router.navigate('/(tabs)');
  }

  function explore() {
    useHomeNavigationStore.getState().requestHomeView(primaryAction === 'explore_map' ? 'map' : 'events');
    router.navigate('/(tabs)');
  }

  return {
    openEvent,
    openActivity,
    openPost,
    openUpdate,
    search,
    explore,
    openClip: (clip: PulseLiveClip) => void playClip(clip, tabLiveClips),
    openList: (list: PulseListName) => router.push(`/pulse/${list}`),
  };
}
