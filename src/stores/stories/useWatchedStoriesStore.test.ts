/*
 * Checks that watched stories are remembered by clip and not by story id.
 */
import type { StoryItem } from '@/domain/stories/storyItem';

import { useWatchedStoriesStore } from './useWatchedStoriesStore';

test('a story that was watched on two screens is listed once', () => {
  const story: StoryItem = {
    id: 'clip_1',
    clipId: '1',
    name: 'Ana',
    avatar: '',
    isLive: false,
    isOnline: false,
    verified: false,
    hasRealContent: true,
  };
  const { note } = useWatchedStoriesStore.getState();
  // Both ids belong to clip "1", so the second call finds the key and changes nothing. The newest
  // clip comes first in the list.
  for (const id of ['clip_1', 'pulse_1']) note({ ...story, id });
  note({ ...story, id: 'clip_2', clipId: '2' });
  expect(useWatchedStoriesStore.getState().watchedIds).toEqual(['2', '1']);
});
