/*
 * Works out the display size of a picture or video in a chat, and tells from an address whether it
 * is a video.
 */
import { clamp } from '@/core/values/numbers';

import type { DmMessageContent } from './dmMessage';

const FRAME = { width: 240, height: 320 };
const MIN_SIDE = 120;
const VIDEO_FILE = /\.(mp4|mov|m4v|webm)(\?|$)/i;

export function fitMessageMedia({
  mediaWidth,
  mediaHeight,
}: Pick<DmMessageContent, 'mediaWidth' | 'mediaHeight'>): { width: number; height: number } {
  if (!mediaWidth || !mediaHeight) return FRAME;
  // The smaller ratio makes both sides fit. For 1200×400 the scale is 0.2, giving 240×80; the
  // height is then raised to 120, so very long shapes lose their proportions.
  const scale = Math.min(FRAME.width / mediaWidth, FRAME.height / mediaHeight);
  return {
    width: clamp(mediaWidth * scale, MIN_SIDE, FRAME.width),
    height: clamp(mediaHeight * scale, MIN_SIDE, FRAME.height),
  };
}

export function isVideoFile(address: string | undefined): boolean {
  return address !== undefined && VIDEO_FILE.test(address);
}
