/*
 * Does the geometry of the cover crop: scale the picture to cover the frame, keep its offset
 * within limits while it moves, then convert the offset to a rectangle in the picture's pixels.
 */
import { clamp } from '@/core/values/numbers';

type Size = { width: number; height: number };
type Offset = { x: number; y: number };

/** In the picture's pixels. */
export type CropRect = { originX: number; originY: number; width: number; height: number };

/** The width-to-height ratio of the cover in the event editor. */
export const COVER_ASPECT = 16 / 10;

/**
 * The larger ratio leaves no gap. A 4000×3000 picture in a 320×200 frame gets 0.08, not 0.067, and
 * is displayed at 320×240.
 */
export function fitCoverScale(image: Size, frame: Size): number {
  return Math.max(frame.width / image.width, frame.height / image.height);
}

/** The offset is from the frame's top left corner. */
export function clampTranslation({ x, y }: Offset, displayed: Size, frame: Size): Offset {
  // A picture 240 high in a frame 200 high can move from -40 to 0. If the picture is smaller than
  // the frame, both limits are 0.
  return {
    x: clamp(x, Math.min(0, frame.width - displayed.width), 0),
    y: clamp(y, Math.min(0, frame.height - displayed.height), 0),
  };
}

export function centerTranslation(displayed: Size, frame: Size): Offset {
  return { x: (frame.width - displayed.width) / 2, y: (frame.height - displayed.height) / 2 };
}

/**
 * At scale 0.08, an offset of (0, -20) in a 320×200 frame selects 4000×2500 pixels from y = 250.
 * Rounding could pass the picture's edge by a pixel, so size and origin are both limited.
 */
export function translationToCropRect({ x, y }: Offset, scale: number, image: Size, frame: Size): CropRect {
  const width = Math.min(image.width, Math.round(frame.width / scale));
  const height = Math.min(image.height, Math.round(frame.height / scale));
  return {
    originX: clamp(Math.round(-x / scale), 0, image.width - width),
    originY: clamp(Math.round(-y / scale), 0, image.height - height),
    width,
    height,
  };
}
