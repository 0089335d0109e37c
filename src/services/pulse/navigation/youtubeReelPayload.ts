import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';

export type YoutubeReelPayload = {
  videos: YoutubeVideoSignal[];
  initialIndex: number;
  sourceRail: string;
};

let waiting: YoutubeReelPayload | null = null;

/** Stores the videos for the reel, because they are too many for its address. */
export function setYoutubeReelPayload(payload: YoutubeReelPayload): void {
  waiting = payload;
}

/** Returns the stored videos and clears them. The reel calls this when it opens. */
export function consumeYoutubeReelPayload(): YoutubeReelPayload | null {
  const payload = waiting;
  waiting = null;
  return payload;
}
