import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import type { VideoMoment } from '@/domain/pulse/video/videoMoment';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { isPulseYoutubeClip } from '@/domain/pulse/video/videoTiles';
import { areYoutubeContentSurfacesEnabled } from '@/domain/sports/reviewSafe/gates';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

/** The address comes from a stored row, so only a web address is opened. */
export function openYoutubeWatchUrl(url: string | null | undefined): Promise<boolean> {
  return openSafeExternalUrl(url);
}

export async function openYoutubeSignalPlayback({
  watchUrl,
  embedUrl,
}: Partial<Pick<YoutubeVideoSignal, 'watchUrl' | 'embedUrl'>>): Promise<boolean> {
  return areYoutubeContentSurfacesEnabled() && openYoutubeWatchUrl(watchUrl || embedUrl);
}

export function openVideoMomentPlayback(moment: VideoMoment): Promise<boolean> {
  return openYoutubeWatchUrl(moment.sourceUrl ?? moment.playbackUrl);
}

/** "story" leaves the clip to the caller's story viewer. */
export async function openPulseLiveClip(clip: PulseLiveClip): Promise<'story' | 'external'> {
  if (!clip.youtube || !isPulseYoutubeClip(clip)) return 'story';
  return (await openYoutubeSignalPlayback(clip.youtube)) ? 'external' : 'story';
}
