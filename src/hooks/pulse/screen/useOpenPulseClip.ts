import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulseLiveClipsToStories, mapPulseLiveClipToStory } from '@/domain/stories/clipStories';
import { showAppAlert } from '@/platform/feedback/alerts';
import { openPulseLiveClip } from '@/services/pulse/navigation/videoPlayback';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';
import { openSceneStoryViewer } from '@/stores/stories/storyViewerSession';

import { navigateToPulseEventDetail } from './eventNavigation';

const isBroadcastTile = (clip: PulseLiveClip) => clip.id === clip.liveSessionId;
const hasOwnMedia = (clip: PulseLiveClip) =>
  !clip.derivedFromEvent && !clip.youtube && !isBroadcastTile(clip);

/** Uses the creator's photo as the avatar, because the clip's own picture is already shown in the story. */
const toStories = (clips: readonly PulseLiveClip[]) =>
  mapPulseLiveClipsToStories(clips).map((story, index) => ({
    ...story,
    avatar: clips[index]?.creatorAvatarUrl ?? story.avatar,
  }));

function playInViewer(router: PushRouter, clip: PulseLiveClip, shown: readonly PulseLiveClip[]): void {
  const playlist = toStories(shown.filter((other) => other.id === clip.id || hasOwnMedia(other)));
  if (openSceneStoryViewer(router, playlist, mapPulseLiveClipToStory(clip)) === 'expired')
    showAppAlert(t('following.sceneExpiredTitle'), t('following.sceneExpiredBody'));
}

export function useOpenPulseClip() {
  const router = useRouter();

  return useCallback(
    async (clip: PulseLiveClip, shown: readonly PulseLiveClip[]) => {
      if (isBroadcastTile(clip))
        return router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: clip.id } });
      if ((await openPulseLiveClip(router, clip, shown)) !== 'story') return;

      if (clip.derivedFromEvent && clip.eventId) navigateToPulseEventDetail(router, clip.eventId);
      else playInViewer(router, clip, shown);
    },
    [router],
  );
}
