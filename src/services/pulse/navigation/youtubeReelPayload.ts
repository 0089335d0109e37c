import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';

export type YoutubeReelPayload = {
  videos: YoutubeVideoSignal[];
  initialIndex: number;
  sourceRail: string;
};

let waiting: YoutubeReelPayload | null = null;

/** Keeps the videos in memory, because there are too many for the reel's URL. */
export function setYoutubeReelPayload(payload: YoutubeReelPayload): void {
  waiting = payload;
}

export function consumeYoutubeReelPayload(): YoutubeReelPayload | null {
  const payload = waiting;
  waiting = null;
  return payload;
}
