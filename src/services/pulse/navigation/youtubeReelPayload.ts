import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';

export type YoutubeReelPayload = {
  videos: YoutubeVideoSignal[];
  initialIndex: number;
  sourceRail: string;
};

let waiting: YoutubeReelPayload | null = null;

/** Leaves the reel its videos, which are too many for its address. */
export function setYoutubeReelPayload(payload: YoutubeReelPayload): void {
  waiting = payload;
}

/** The reel takes them once, when it opens. */
export function consumeYoutubeReelPayload(): YoutubeReelPayload | null {
  const payload = waiting;
  waiting = null;
  return payload;
}
