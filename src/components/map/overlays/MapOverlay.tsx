import { createContext, use, useCallback } from 'react';
import { View, type ViewProps } from 'react-native';

type MapOverlays = {
  measure: () => void;
  /** Answers how to take the view out again. */
  add: (view: View) => () => void;
};

export const MapOverlaysContext = createContext<MapOverlays | null>(null);

/** Goes around whatever floats over the map, which then keeps its markers clear of it. */
export function MapOverlay(props: ViewProps) {
  const overlays = use(MapOverlaysContext);
  const add = useCallback((view: View | null) => (view ? overlays?.add(view) : undefined), [overlays]);
  return <View {...props} ref={add} collapsable={false} onLayout={overlays?.measure} />;
}
