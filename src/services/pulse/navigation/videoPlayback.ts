import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulseClipToReelVideo, mapVideoMomentsToReelVideos } from '@/domain/pulse/video/reelVideos';
import type { VideoMoment } from '@/domain/pulse/video/videoMoment';
import { filterStorySurfaceYoutubeSignals, type YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { isPulseYoutubeClip } from '@/domain/pulse/video/videoTiles';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';
import { openExternalUrlOrAlert, openSafeExternalUrl } from '@/services/share/externalLinks';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';

import { setYoutubeReelPayload, type YoutubeReelPayload } from './youtubeReelPayload';

export const YOUTUBE_REEL_MODAL_PATH = '/modal/world-cup-highlights-reel';

export function navigateToYouTubeReel(router: PushRouter, payload: YoutubeReelPayload): void {
  if (!areYoutubeContentSurfacesEnabled()) return;
  setYoutubeReelPayload(payload);
  const { initialIndex, sourceRail } = payload;
  router.push({ pathname: YOUTUBE_REEL_MODAL_PATH, params: { index: String(initialIndex), sourceRail } });
}

function openReelAt(
  router: PushRouter,
  videoId: string | undefined,
  videos: YoutubeVideoSignal[],
  sourceRail: string,
): boolean {
  const initialIndex = videos.findIndex(({ id }) => id === videoId);
  if (initialIndex >= 0) navigateToYouTubeReel(router, { videos, initialIndex, sourceRail });
  return initialIndex >= 0;
}

interface SignalPlayback {
  video: YoutubeVideoSignal;
  videos: readonly YoutubeVideoSignal[];
  sourceRail: string;
}

export async function openYoutubeSignalPlayback(
  router: PushRouter,
  { video, videos, sourceRail }: SignalPlayback,
): Promise<void> {
  if (!areYoutubeContentSurfacesEnabled()) return;
  const playable = filterStorySurfaceYoutubeSignals(videos).filter(({ embedUrl }) => embedUrl);
  if (!openReelAt(router, video.id, playable, sourceRail)) await openExternalUrlOrAlert(video.watchUrl);
}

interface MomentPlayback {
  moment: VideoMoment;
  moments: readonly VideoMoment[];
  sourceRail: string;
}

export async function openVideoMomentPlayback(
  router: PushRouter,
  { moment, moments, sourceRail }: MomentPlayback,
): Promise<void> {
  const { playbackUrl, sourceUrl } = moment;
  if (openReelAt(router, moment.id, mapVideoMomentsToReelVideos(moments), sourceRail)) return;
  // A member's clip has no page on another site, so open it in the media viewer.
  if (moment.isUserGenerated && playbackUrl && sourceUrl === playbackUrl)
    return router.push({ pathname: '/modal/media-viewer', params: { url: playbackUrl, type: 'video' } });
  await openExternalUrlOrAlert(sourceUrl ?? playbackUrl);
}

/** If this returns "story", the caller must open the clip in the story viewer. */
export async function openPulseLiveClip(
  router: PushRouter,
  clip: PulseLiveClip,
  shown: readonly PulseLiveClip[],
): Promise<'story' | 'external' | 'reel'> {
  const { youtube } = clip;
  if (!youtube || !isPulseYoutubeClip(clip)) return 'story';

  const videos = shown.flatMap((other) => mapPulseClipToReelVideo(other) ?? []);
  const videoId = youtube.videoMomentId ?? youtube.youtubeVideoId;
  if (youtube.embedUrl && openReelAt(router, videoId, videos, youtube.sourceRail ?? 'pulse_live_now'))
    return 'reel';
  return areYoutubeContentSurfacesEnabled() && (await openSafeExternalUrl(youtube.watchUrl))
    ? 'external'
    : 'story';
}
