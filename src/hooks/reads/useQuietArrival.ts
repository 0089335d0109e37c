import { useIsFocused } from 'expo-router';
import { type RefObject, useEffect, useState } from 'react';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

const PATIENCE_MS = 1.5 * SECOND_MS;

export interface PagePart {
  /** Without a ref, the part is at the top of the page, and always counts as visible. */
  ref?: RefObject<View | null>;
  refreshing: boolean;
}

/**
 * Whether loaded content may be shown now. Content that arrives late would move the rows below, and a tap could hit the
 * wrong row. So late content is shown immediately only if it is below the visible area. Otherwise, it waits until the
 * page is refreshed or another screen covers the page. After that, the content stays, even while it is reloaded.
 */
export function useQuietArrival(isAwaited: boolean, { ref, refreshing }: PagePart): boolean {
  const isFocused = useIsFocused();
  const isLate = useHasWaitedTooLong(isAwaited, PATIENCE_MS);
  // - `unasked`: nothing has been loading since the page opened.
  // - `free`: the content is loading, and can still be shown as soon as it arrives.
  // - `late`: loading takes too long.
  // - `held`: the content arrived late, and isn't shown yet.
  // - `taken`: the content is shown.
  const [place, setPlace] = useState<'unasked' | 'free' | 'late' | 'held' | 'taken'>('unasked');
  if (isAwaited) {
    if (place === 'unasked') setPlace('free');
    if (place === 'free' && isLate) setPlace('late');
  } else {
    if (place === 'free') setPlace('taken');
    if (place === 'late') setPlace('held');
  }
  if (place === 'held' && (refreshing || !isFocused)) setPlace('taken');

  useEffect(() => {
    if (place !== 'held' || isAwaited) return;
    ref?.current?.measureInWindow((_left, top) => {
      if (top >= Dimensions.get('window').height) setPlace('taken');
    });
  }, [isAwaited, place, ref]);

  return place !== 'late' && place !== 'held';
}
