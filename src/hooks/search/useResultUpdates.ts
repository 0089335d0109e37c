import { useIsFocused, useNavigation } from 'expo-router';
import { useState } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { onContentEventPublished } from '@/services/social/contentEvents';

export type ResultUpdates = Pick<ScopedReadOptions<never>, 'isInView' | 'again'>;

/** Has results read again while they stand open, and after a page: what they list may be cancelled or private by then. */
export function useResultUpdates(): ResultUpdates {
  const isInView = useIsFocused();
  const navigation = useNavigation();
  const [again] = useState(() => [
    subscribeToMinuteTicks,
    onContentEventPublished,
    (readAgain: () => void) => navigation.addListener('focus', readAgain),
  ]);
  return { isInView, again };
}
