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

export function StoryViewerModal() {
  const storyId = useRouteParam('storyId');
  const startIndex = useRouteParam('startIndex');
  const isImmersive = useRouteParam('presentation') === 'immersive';
  const opensComments = useRouteParam('comments') === 'true';
  // Keep a copy of the stories. The member can open a second viewer on top of this one, from an author's profile. The
  // second viewer replaces the stories in the session.
  const [stories] = useState(() => useStoryViewerSessionStore.getState().stories);
  const [index, setIndex] = useState(() => resolveStartIndex(stories, storyId, startIndex));
  const story = stories[index];
  useEscape(close);
  useEffect(() => {
    if (story) useWatchedStoriesStore.getState().note(story);
  }, [story]);

  if (!story) {
    // After reloading the page, the list of stories is gone, but the URL still has the clip's id.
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
