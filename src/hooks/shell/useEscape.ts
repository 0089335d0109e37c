import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';

import { onEscape } from '@/platform/app/escapeKey';

/** For views that aren't dialogs. A dialog closes by itself on Escape. */
export function useEscape(close: () => void): void {
  const isInView = useIsFocused();
  const onPress = useEffectEvent(close);
  useLayoutEffect(() => (isInView ? onEscape(() => onPress()) : undefined), [isInView]);
}
