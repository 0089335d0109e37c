import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';

import { onEscape } from '@/platform/app/escapeKey';

/** Dialogs already handle this key themselves. */
export function useEscape(close: () => void): void {
  const isInView = useIsFocused();
  const onPress = useEffectEvent(close);
  useLayoutEffect(() => (isInView ? onEscape(() => onPress()) : undefined), [isInView]);
}
