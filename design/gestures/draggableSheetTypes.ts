import type { ScrollViewProps, ViewProps } from 'react-native';

/** The distance and velocity of a finished drag, in points and points per second. Downward is positive. */
export type SheetPan = { translation: number; velocity: number };

export type SheetMotion = { duration: number } | { damping: number; stiffness: number };

export type SheetPlacement = {
  /**
   * The sheet rests this far below its position in the layout. A finger can drag it up to that position, but no higher.
   */
  restsAt?: number;
  entersFrom?: number;
  /** How far down a finger can drag the sheet. */
  lowest?: number;
  /** Must be the same object on every render. */
  motion: SheetMotion;
  /** Called at the end of a drag. The sheet then moves to `restsAt`, which this function may change. */
  onRelease: (pan: SheetPan) => void;
  onRest?: () => void;
};

export type DraggableSheetProps = SheetPlacement & ViewProps;

export type SheetScrollAreaProps = Omit<ScrollViewProps, 'onScroll' | 'style'>;

/**
 * A drag starts when the finger has moved further than `up` or `down`. If it moves `sideways` first, a row can scroll
 * instead.
 */
export const DRAG_SLOP = { up: -8, down: 12, sideways: 24 };
