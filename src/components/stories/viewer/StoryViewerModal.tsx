import { Redirect, router } from 'expo-router';
import { useEffect, useState } from 'react';

import { AlwaysDark } from '@design/theme/AlwaysDark';

import { resolveAuthorRun, resolveStartIndex } from '@/domain/stories/viewerSlides';
import { useEscape } from '@/hooks/shell/useEscape';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { useStoryViewerSessionStore } from '@/stores/stories/storyViewerSession';
import { useWatchedStoriesStore } from '@/stores/stories/useWatchedStoriesStore';

import { SceneUnavailable } from '../SceneUnavailable';
import { StoryPage } from './StoryPage';

const close = () => goBackOrHome(router);

/** Plays the playlist that the opener left in the session, and closes after its last story. */
export function StoryViewerModal() {
  const storyId = useRouteParam('storyId');
  const startIndex = useRouteParam('startIndex');
  const isImmersive = useRouteParam('presentation') === 'immersive';
  const opensComments = useRouteParam('comments') === 'true';
  // Its own copy: a viewer opened from an author's profile, above this one, replaces the session's.
  const [stories] = useState(() => useStoryViewerSessionStore.getState().stories);
  const [index, setIndex] = useState(() => resolveStartIndex(stories, storyId, startIndex));
  const story = stories[index];
  useEscape(close);
  useEffect(() => {
    if (story) useWatchedStoriesStore.getState().note(story);
  }, [story]);

  if (!story) {
    // A reloaded page has lost the playlist, but its address still names the clip.
    const id = /^clip_(.+)/.exec(storyId ?? '')?.[1];
    return id ? <Redirect href={{ pathname: '/scene/[id]', params: { id } }} /> : <SceneUnavailable />;
  }

  return (
    <AlwaysDark>
      <StoryPage
        key={story.id}
        story={story}
        run={resolveAuthorRun(stories, index)}
        isImmersive={isImmersive}
        opensComments={opensComments && story.id === storyId}
        onPrevious={() => setIndex(Math.max(0, index - 1))}
        onNext={() => (index + 1 < stories.length ? setIndex(index + 1) : close())}
        onClose={close}
      />
    </AlwaysDark>
  );
}
