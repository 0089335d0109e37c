import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { t } from '@i18n/i18n';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulseLiveClipsToStories, mapPulseLiveClipToStory } from '@/domain/stories/clipStories';
import { showAppAlert } from '@/platform/feedback/alerts';
import { fetchLatestLiveSessionClip } from '@/services/live/liveSessionReads';
import { openPulseLiveClip } from '@/services/pulse/navigation/videoPlayback';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';
import { openSceneStoryViewer } from '@/stores/stories/storyViewerSession';

import { navigateToPulseEventDetail } from './eventNavigation';

const isBroadcastTile = (clip: PulseLiveClip) => clip.id === clip.liveSessionId;
const hasOwnMedia = (clip: PulseLiveClip) =>
  !clip.derivedFromEvent && !clip.youtube && !isBroadcastTile(clip);

/** With the creator's face, where the clip's tile shows the clip itself. */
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

/** A broadcast is watched while it runs. After that, its tile plays the newest clip that its host has sent. */
async function openBroadcast(router: PushRouter, tile: PulseLiveClip): Promise<void> {
  if (tile.isLive)
    return router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId: tile.id } });

  const latest = await fetchLatestLiveSessionClip(tile.id);
  if (!latest.ok) return showAppAlert(t('pulse.broadcast.errorTitle'), t('pulse.loadError.errorGeneric'));

  const { clip: sent } = latest.data;
  if (sent) {
    const clip = { ...tile, id: sent.clipId, imageUrl: sent.mediaUrl, mediaType: sent.mediaType };
    playInViewer(router, clip, [clip]);
  } else if (tile.eventId) navigateToPulseEventDetail(router, tile.eventId);
  else
    showAppAlert(t('pulse.followingFeed.live', { name: tile.creatorName }), t('pulse.broadcast.noClipYet'));
}

/** Plays a clip among those shown with it. A tile that only stands in for an event opens the event. */
export function useOpenPulseClip() {
  const router = useRouter();

  return useCallback(
    async (clip: PulseLiveClip, shown: readonly PulseLiveClip[]) => {
      if (isBroadcastTile(clip)) return openBroadcast(router, clip);
      if ((await openPulseLiveClip(router, clip, shown)) !== 'story') return;

      if (clip.derivedFromEvent && clip.eventId) navigateToPulseEventDetail(router, clip.eventId);
      else playInViewer(router, clip, shown);
    },
    [router],
  );
}
