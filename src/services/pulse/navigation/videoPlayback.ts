import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import {
  mapPulseClipToReelVideo,
  mapVideoMomentsToReelVideos,
  mapVideoMomentToReelVideo,
} from '@/domain/pulse/video/reelVideos';
import type { VideoMoment } from '@/domain/pulse/video/videoMoment';
import { filterStorySurfaceYoutubeSignals, type YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { isPulseYoutubeClip } from '@/domain/pulse/video/videoTiles';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';
import { openSafeExternalUrl } from '@/services/share/externalLinks';
import type { PushRouter } from '@/services/shell/navigation/pushOnce';

export const YOUTUBE_REEL_MODAL_PATH = '/modal/world-cup-highlights-reel';

export type YoutubeReelPayload = {
  videos: readonly YoutubeVideoSignal[];
  initialIndex: number;
  sourceRail: string;
};

/** A list of videos is too long for a route's parameters, so it waits here for the reel. */
let pendingPayload: YoutubeReelPayload | null = null;

export function setYoutubeReelPayload(payload: YoutubeReelPayload): void {
  pendingPayload = payload;
}

export function consumeYoutubeReelPayload(): YoutubeReelPayload | null {
  const payload = pendingPayload;
  pendingPayload = null;
  return payload;
}

/** The address comes from a stored row, so only a web address is opened. */
export function openYoutubeWatchUrl(url: string | null | undefined): Promise<boolean> {
  return openSafeExternalUrl(url);
}

export function navigateToYouTubeReel(router: PushRouter, payload: YoutubeReelPayload): void {
  if (!areYoutubeContentSurfacesEnabled()) return;

  setYoutubeReelPayload(payload);
  const params = { index: String(payload.initialIndex), sourceRail: payload.sourceRail };
  router.push({ pathname: YOUTUBE_REEL_MODAL_PATH, params });
}

/** False when the pressed video is not among those that the reel can play. */
function openReelAt(
  router: PushRouter,
  videoId: string | undefined,
  reel: Omit<YoutubeReelPayload, 'initialIndex'>,
): boolean {
  const initialIndex = reel.videos.findIndex(({ id }) => id === videoId);
  if (initialIndex >= 0) navigateToYouTubeReel(router, { ...reel, initialIndex });
  return initialIndex >= 0;
}

/** "story" leaves the clip to the caller's story viewer. */
export async function openPulseLiveClip(
  router: PushRouter,
  clip: PulseLiveClip,
  clips: readonly PulseLiveClip[],
): Promise<'story' | 'external' | 'reel'> {
  if (!clip.youtube || !isPulseYoutubeClip(clip)) return 'story';

  const { embedUrl, watchUrl, videoMomentId, sourceRail = 'pulse_live_now' } = clip.youtube;
  const videos = clips.flatMap((shown) => mapPulseClipToReelVideo(shown) ?? []);
  if (embedUrl && openReelAt(router, videoMomentId, { videos, sourceRail })) return 'reel';
  return (await openYoutubeWatchUrl(watchUrl)) ? 'external' : 'story';
}

export async function openYoutubeSignalPlayback(
  router: PushRouter,
  {
    video,
    videos,
    sourceRail,
  }: { video: YoutubeVideoSignal; videos: readonly YoutubeVideoSignal[]; sourceRail: string },
): Promise<void> {
  if (!areYoutubeContentSurfacesEnabled()) return;

  if (video.embedUrl)
    openReelAt(router, video.id, { videos: filterStorySurfaceYoutubeSignals(videos), sourceRail });
  else await openYoutubeWatchUrl(video.watchUrl);
}

export async function openVideoMomentPlayback(
  router: PushRouter,
  {
    moment,
    moments,
    sourceRail,
  }: { moment: VideoMoment; moments: readonly VideoMoment[]; sourceRail: string },
): Promise<void> {
  if (mapVideoMomentToReelVideo(moment))
    openReelAt(router, moment.id, { videos: mapVideoMomentsToReelVideos(moments), sourceRail });
  else await openYoutubeWatchUrl(moment.sourceUrl ?? moment.playbackUrl);
}
