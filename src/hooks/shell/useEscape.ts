import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';

import { onEscape } from '@/platform/app/escapeKey';

/**
 * Calls `close` when Escape is pressed. Use this only for views that aren't dialogs, because a dialog closes by itself.
 */
export function useEscape(close: () => void): void {
  const isInView = useIsFocused();
  const onPress = useEffectEvent(close);
  useLayoutEffect(() => (isInView ? onEscape(() => onPress()) : undefined), [isInView]);
}
