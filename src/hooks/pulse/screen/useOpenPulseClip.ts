import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulseLiveClipsToStories, mapPulseLiveClipToStory } from '@/domain/stories/clipStories';
import { showAppAlert } from '@/platform/alerts';
import { openPulseLiveClip } from '@/services/pulse/navigation/videoPlayback';
import { openSceneStoryViewer } from '@/stores/stories/storyViewerSession';

import { navigateToPulseEventDetail } from './eventNavigation';

/** Plays a clip among those shown with it. A tile that only stands in for an event opens the event. */
export function useOpenPulseClip() {
  const { t } = useAppTranslation();
  const router = useRouter();

  return useCallback(
    async (clip: PulseLiveClip, shown: readonly PulseLiveClip[]) => {
      if (clip.derivedFromEvent && clip.eventId) return navigateToPulseEventDetail(router, clip.eventId);
      if ((await openPulseLiveClip(clip)) !== 'story') return;

      const playlist = shown.filter(
        (other) => other.id === clip.id || !(other.derivedFromEvent || other.youtube),
      );
      const outcome = openSceneStoryViewer(
        router,
        mapPulseLiveClipsToStories(playlist),
        mapPulseLiveClipToStory(clip),
      );
      if (outcome === 'expired')
        showAppAlert(t('following.sceneExpiredTitle'), t('following.sceneExpiredBody'));
    },
    [router, t],
  );
}
