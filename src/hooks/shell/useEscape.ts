import { useIsFocused } from 'expo-router';
import { useEffectEvent, useLayoutEffect } from 'react';

import { onEscape } from '@/platform/app/escapeKey';

/** Don't use this for dialogs, because they already close on Escape. */
export function useEscape(close: () => void): void {
  const isInView = useIsFocused();
  const onPress = useEffectEvent(close);
  useLayoutEffect(() => (isInView ? onEscape(() => onPress()) : undefined), [isInView]);
}
