import { useIsFocused } from 'expo-router';
import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';

import { onEscapeOrBack } from '@/platform/app/escapeKey';

/** False while another view of home lies over the map. */
export const MapInView = createContext(true);

/** Closes by Escape and by Android's Back what lies over a part of a screen and is no dialog, as a sheet on the map. */
export function useDismissKeys(close: () => void): void {
  const isInView = useIsFocused() && use(MapInView);
  const onPress = useEffectEvent(close);
  // Set as it is drawn: a moment later, Back would already have left the screen.
  useLayoutEffect(() => (isInView ? onEscapeOrBack(() => onPress()) : undefined), [isInView]);
}
