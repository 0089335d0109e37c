import { router } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useBlockedUserIds } from '@/hooks/profile/useBlockedUserIds';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { getPublicSceneForShare } from '@/services/stories/publicScene';
import { STORY_VIEWER_ROUTE, useStoryViewerSessionStore } from '@/stores/stories/storyViewerSession';

import { SceneUnavailable } from './SceneUnavailable';

/** A shared scene's link, which gives way to the viewer once the scene is known to be public and its author not blocked. */
export function PublicSceneLink() {
  const { t } = useAppTranslation();
  const clipId = useRouteParam('id') ?? '';
  const blocks = useBlockedUserIds();
  const [unavailableId, setUnavailableId] = useState<string>();

  useEffect(() => {
    if (!blocks.isVerified) return undefined;
    let isWanted = true;
    void getPublicSceneForShare(clipId).then((scene) => {
      if (!isWanted || !blocks.isVerificationCurrent()) return;
      if (!scene || blocks.isBlockedUser(scene.story.userId)) return setUnavailableId(clipId);
      useStoryViewerSessionStore.getState().open([scene.story], 0);
      router.replace({ pathname: STORY_VIEWER_ROUTE, params: { storyId: scene.story.id, startIndex: '0' } });
    });
    return () => {
      isWanted = false;
    };
  }, [blocks, clipId]);

  if (unavailableId === clipId) return <SceneUnavailable />;
  return (
    <Screen title={t('known.pulseScene')} onBack={() => goBackOrHome(router)}>
      {blocks.error ? (
        <EmptyState
          variant="card"
          title={t('errors.couldNotLoad')}
          actionLabel={t('common.tryAgain')}
          onAction={() => void blocks.refresh()}
          testID="scene-block-filter-retry"
        />
      ) : (
        <LoadingState variant="spinner" />
      )}
    </Screen>
  );
}
