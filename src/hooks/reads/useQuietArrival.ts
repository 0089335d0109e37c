import { useIsFocused } from 'expo-router';
import { type RefObject, useEffect, useState } from 'react';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useHasWaitedTooLong } from './useHasWaitedTooLong';

const PATIENCE_MS = 1.5 * SECOND_MS;

/** A part of a page in use, whose growth would move what stands below it. */
export interface PagePart {
  ref: RefObject<View | null>;
  /** The page is being read again, on request. */
  refreshing: boolean;
}

/**
 * Whether an answer may take its room in the page. One that comes late would move a row from under a finger, so it waits
 * until the part is further down than the member can see, the page is refreshed, or another screen covers it.
 */
export function useQuietArrival(isAwaited: boolean, { ref, refreshing }: PagePart): boolean {
  const isFocused = useIsFocused();
  const isLate = useHasWaitedTooLong(isAwaited, PATIENCE_MS);
  const [isHeld, setHeld] = useState(false);
  if (isLate && !isHeld) setHeld(true);
  if (isHeld && !isAwaited && (refreshing || !isFocused)) setHeld(false);

  useEffect(() => {
    if (!isHeld || isAwaited) return;
    ref.current?.measureInWindow((_left, top) => {
      if (top >= Dimensions.get('window').height) setHeld(false);
    });
  }, [isAwaited, isHeld, ref]);

  return !isHeld;
}
