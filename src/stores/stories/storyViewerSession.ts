/*
 * Hands a playlist to the story viewer through a shared store, because the route carries only the
 * story's id, its position and the presentation. The playlist is filtered first, then the tapped
 * story is located in it, and the viewer opens only if the story is still there.
 */
import { create } from 'zustand';

import type { StoryItem } from '@/domain/stories/storyItem';
import { filterViewerStories, type StoryPresentation } from '@/domain/stories/storyTargets';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';

export const STORY_VIEWER_ROUTE = '/modal/story-viewer';

type StoryViewerSession = {
  stories: StoryItem[];
  startIndex: number;
  /**
   * The index counts within the filtered list, so filter the stories before working it out.
   */
  open: (stories: readonly StoryItem[], startIndex: number) => void;
  clear: () => void;
};

export const useStoryViewerSessionStore = create<StoryViewerSession>()((set) => ({
  stories: [],
  startIndex: 0,
  open: (stories, startIndex) => set({ stories: filterViewerStories(stories), startIndex }),
  clear: () => set({ stories: [], startIndex: 0 }),
}));

/** Returns "expired" if the story has expired since it was rendered. The viewer then stays closed. */
export function openSceneStoryViewer(
  router: PushRouter,
  stories: readonly StoryItem[],
  story: StoryItem,
  presentation: StoryPresentation = 'stories',
): 'opened' | 'expired' {
  const playlist = filterViewerStories(stories);
  const startIndex = playlist.findIndex(({ id }) => id === story.id);
  // Nothing has been stored or pushed yet, so an earlier session stays as it was.
  if (startIndex < 0) return 'expired';

  // Fill the store before the push, so that the playlist is in place when the route opens.
  useStoryViewerSessionStore.getState().open(playlist, startIndex);
  router.push({
    pathname: STORY_VIEWER_ROUTE,
    params: {
      storyId: story.id,
      startIndex: String(startIndex),
      ...(presentation === 'immersive' && { presentation }),
    },
  });
  return 'opened';
}
