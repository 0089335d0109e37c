import { useIsFocused } from 'expo-router';
import { createContext, use, useEffect, useEffectEvent } from 'react';

import { onEscapeOrBack } from '@/platform/app/escapeKey';

/** False while another view of home lies over the map. */
export const MapInView = createContext(true);

/** Closes a sheet on the map by Escape and by Android's Back. */
export function useDismissKeys(close: () => void): void {
  const isInView = useIsFocused() && use(MapInView);
  const onPress = useEffectEvent(close);
  useEffect(() => (isInView ? onEscapeOrBack(() => onPress()) : undefined), [isInView]);
}
