import type { ScrollViewProps, ViewProps } from 'react-native';

/** How a drag ended. Downward is positive, in points and in points a second. */
export type SheetPan = { translation: number; velocity: number };

export type SheetMotion = { duration: number } | { damping: number; stiffness: number };

export type SheetPlacement = {
  /** How far below its laid-out place the sheet rests. It never rises above that place. */
  restsAt?: number;
  entersFrom?: number;
  /** How far down a finger can take it. */
  lowest?: number;
  /** Must keep its identity between drawings. */
  motion: SheetMotion;
  /** The sheet then moves to `restsAt`, which this may change. */
  onRelease: (pan: SheetPan) => void;
  onRest?: () => void;
};

export type DraggableSheetProps = SheetPlacement & ViewProps;

export type SheetScrollAreaProps = Omit<ScrollViewProps, 'onScroll' | 'style'>;

/** A drag begins past `up` or `down`. One that strays `sideways` first is left to a row that scrolls. */
export const DRAG_SLOP = { up: -8, down: 12, sideways: 24 };
