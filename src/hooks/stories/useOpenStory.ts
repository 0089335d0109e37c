import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import type { StoryItem } from '@/domain/stories/storyItem';
import { resolveStoryPressTarget } from '@/domain/stories/storyTargets';
import { showAppAlert } from '@/platform/feedback/alerts';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';
import { openSceneStoryViewer } from '@/stores/stories/storyViewerSession';

export function useOpenStory() {
  const router = useRouter();
  return useCallback(
    (story: StoryItem, playlist: readonly StoryItem[]) => {
      const target = resolveStoryPressTarget(story);
      if (target.type === 'event') pushEventDetailOnce(router, { id: target.eventId });
      if (target.type === 'place') router.push({ pathname: '/place/[id]', params: { id: target.placeId } });
      if (target.type === 'team')
        router.push({ pathname: '/team/[code]', params: { code: target.teamCode } });
      if (target.type === 'story_viewer' && openSceneStoryViewer(router, playlist, story) === 'expired')
        showAppAlert(t('following.sceneExpiredTitle'), t('following.sceneExpiredBody'));
    },
    [router],
  );
}
