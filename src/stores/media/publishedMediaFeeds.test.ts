/*
 * Follows one clip through the two stores that show it before the server's copy is ready: it is
 * added by the publish notices and removed when its media is refused.
 */
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';
import { usePulseOptimisticHighlightStore } from '@/stores/pulse/usePulseOptimisticHighlightStore';

import {
  dropRefusedMedia,
  notifyFollowingSceneFeedOfPublish,
  notifyPulseHighlightFeedOfPublish,
} from './publishedMediaFeeds';

test('a new scene appears in the following feed and a new highlight in Pulse, until the media is refused', () => {
  const notice = { clipId: 'one', assetId: 'upload', mediaUrl: 'file://one.jpg' };
  // This mode is no scene, so the following feed gets neither a row nor a refresh.
  notifyFollowingSceneFeedOfPublish({ ...notice, mode: 'photo_highlight' });
  expect(useFollowingSceneFeedStore.getState()).toMatchObject({ optimisticRow: null, refreshToken: 0 });
  notifyFollowingSceneFeedOfPublish({ ...notice, mode: 'scene' });
  expect(useFollowingSceneFeedStore.getState()).toMatchObject({
    optimisticRow: { creatorName: 'Scene', imageUrl: 'file://one.jpg' },
    refreshToken: 1,
  });

  notifyPulseHighlightFeedOfPublish(notice);
  // The same clip id again replaces the entry, so one clip remains, now titled with its caption.
  notifyPulseHighlightFeedOfPublish({ ...notice, caption: 'Goal' });
  expect(usePulseOptimisticHighlightStore.getState().clips).toMatchObject([{ id: 'one', title: 'Goal' }]);

  // Takes the asset id, not the clip id, and so clears the clip from both stores at once.
  dropRefusedMedia('upload');
  expect(useFollowingSceneFeedStore.getState()).toMatchObject({ optimisticRow: null });
  expect(usePulseOptimisticHighlightStore.getState().clips).toEqual([]);
});
