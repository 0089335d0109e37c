import { useIsFocused } from 'expo-router';
import { type RefObject, useEffect, useState } from 'react';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

const PATIENCE_MS = 1.5 * SECOND_MS;

/** A part of a page in use, whose growth would move what stands below it. */
export interface PagePart {
  /** Without it, the part is at the top, which is always in view. */
  ref?: RefObject<View | null>;
  /** The page is being read again, on request. */
  refreshing: boolean;
}

/**
 * Whether an answer may take its room in the page. One that comes late would move a row from under a finger, so it waits
 * until the part is further down than the member can see, the page is refreshed, or another screen covers it. Once it is
 * there it stays, also while it is read again.
 */
export function useQuietArrival(isAwaited: boolean, { ref, refreshing }: PagePart): boolean {
  const isFocused = useIsFocused();
  const isLate = useHasWaitedTooLong(isAwaited, PATIENCE_MS);
  // Nothing is awaited yet while it isn't known who is signed in.
  const [place, setPlace] = useState<'unasked' | 'free' | 'late' | 'held' | 'taken'>('unasked');
  if (isAwaited) {
    if (place === 'unasked') setPlace('free');
    if (place === 'free' && isLate) setPlace('late');
  } else {
    if (place === 'free') setPlace('taken');
    if (place === 'late') setPlace('held');
  }
  // Also while the refresh reads the answer again.
  if (place === 'held' && (refreshing || !isFocused)) setPlace('taken');

  useEffect(() => {
    if (place !== 'held' || isAwaited) return;
    ref?.current?.measureInWindow((_left, top) => {
      if (top >= Dimensions.get('window').height) setPlace('taken');
    });
  }, [isAwaited, place, ref]);

  return place !== 'late' && place !== 'held';
}
