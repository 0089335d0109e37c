import { router } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { readScene } from '@/services/stories/publicScene';
import { STORY_VIEWER_ROUTE, useStoryViewerSessionStore } from '@/stores/stories/storyViewerSession';

import { SceneUnavailable } from './SceneUnavailable';

export function PublicSceneLink() {
  const { t } = useAppTranslation();
  const clipId = useRouteParam('id') ?? '';
  const comments = useRouteParam('comments');
  const blocks = useBlockedUserIds();
  const [unavailableId, setUnavailableId] = useState<string>();
  const [attempt, setAttempt] = useState(0);
  const [hasFailed, setFailed] = useState(false);

  useEffect(() => {
    if (!blocks.isVerified) return undefined;
    let isWanted = true;
    void readScene(clipId).then((read) => {
      if (!isWanted || !blocks.isVerificationCurrent()) return;
      if (!read.ok) return setFailed(true);
      const scene = read.data;
      if (!scene || blocks.isBlockedUser(scene.story.userId)) return setUnavailableId(clipId);
      useStoryViewerSessionStore.getState().open([scene.story], 0);
      router.replace({
        pathname: STORY_VIEWER_ROUTE,
        params: { storyId: scene.story.id, startIndex: '0', ...(comments && { comments }) },
      });
    });
    return () => {
      isWanted = false;
    };
  }, [attempt, blocks, clipId, comments]);

  /** Retries while the error stays on screen. */
  function retryQuietly() {
    setAttempt(attempt + 1);
    if (blocks.error) void blocks.refresh();
  }
  function retry() {
    setFailed(false);
    retryQuietly();
  }
  useRetryWhileFailed(hasFailed, retryQuietly);

  if (unavailableId === clipId) return <SceneUnavailable />;
  return (
    <Screen title={t('known.pulseScene')} onBack={() => goBackOrHome(router)}>
      {blocks.error || hasFailed ? (
        <EmptyState
          variant="card"
          title={t('errors.couldNotLoad')}
          actionLabel={t('common.tryAgain')}
          onAction={retry}
          testID="scene-link-retry"
        />
      ) : (
        <LoadingState variant="spinner" />
      )}
    </Screen>
  );
}
