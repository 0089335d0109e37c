import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { takeResumedPress } from '@/services/auth/resume/resumedPress';

/** Runs the action of a button that a guest pressed on this screen before signing in. */
export function useResumedPress(press: string, run: () => void): void {
  const isInView = useIsFocused();
  const resume = useEffectEvent(() => {
    if (takeResumedPress(press)) run();
  });
  useEffect(() => {
    if (isInView) resume();
  }, [isInView]);
}
