import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';

import { onEscape } from '@/platform/app/escapeKey';

/** For what fills the screen, or lies over a part of it. Dialogs and their like close on Escape by themselves. */
export function useEscape(close: () => void): void {
  const isInView = useIsFocused();
  const onPress = useEffectEvent(close);
  useLayoutEffect(() => (isInView ? onEscape(() => onPress()) : undefined), [isInView]);
}
