import { createContext, use, useLayoutEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

type MapOverlays = {
  /** See `isLowMap`. */
  isLow: boolean;
  measure: () => void;
  /** Answers how to take the view out again. */
  add: (view: View) => () => void;
};

export const MapOverlaysContext = createContext<MapOverlays | null>(null);

export const useIsMapLow = () => use(MapOverlaysContext)?.isLow ?? false;

/** Goes around whatever floats over the map, which then keeps its markers clear of it. */
export function MapOverlay(props: ViewProps) {
  const overlays = use(MapOverlaysContext);
  // A browser's View forgets the cleanup that a function given as its ref returns.
  const view = useRef<View>(null);
  useLayoutEffect(() => (view.current ? overlays?.add(view.current) : undefined), [overlays]);
  return <View {...props} ref={view} collapsable={false} onLayout={overlays?.measure} />;
}
