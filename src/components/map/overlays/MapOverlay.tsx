import { createContext, use, useLayoutEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';

type MapOverlays = {
  /** See `isLowMap`. */
  isLow: boolean;
  measure: () => void;
  add: (view: View) => () => void;
};

export const MapOverlaysContext = createContext<MapOverlays | null>(null);

export const useIsMapLow = () => use(MapOverlaysContext)?.isLow ?? false;

/** Wrap everything that floats over the map in this component, so that the map knows which markers are hidden. */
export function MapOverlay(props: ViewProps) {
  const overlays = use(MapOverlaysContext);
  // Register in an effect: in a browser, `View` ignores the cleanup function that a ref callback returns.
  const view = useRef<View>(null);
  useLayoutEffect(() => (view.current ? overlays?.add(view.current) : undefined), [overlays]);
  return <View {...props} ref={view} collapsable={false} onLayout={overlays?.measure} />;
}
