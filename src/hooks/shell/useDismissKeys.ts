import { useIsFocused } from 'expo-router';
import { createContext, use, useEffectEvent, useLayoutEffect } from 'react';

import { onEscapeOrBack } from '@/platform/app/escapeKey';

/** False while another view of home covers the map. */
export const MapInView = createContext(true);

/**
 * Calls `close` when Escape or Android's Back button is pressed. Don't use this in dialogs, because they handle these
 * keys themselves.
 */
export function useDismissKeys(close: () => void): void {
  const isInView = useIsFocused() && use(MapInView);
  const onPress = useEffectEvent(close);
  // Use a layout effect. Otherwise, pressing Back right after the overlay opens would leave the screen.
  useLayoutEffect(() => (isInView ? onEscapeOrBack(() => onPress()) : undefined), [isInView]);
}
