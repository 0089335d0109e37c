import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { takeResumedPress } from '@/services/auth/resume/resumedPress';

/** Does what a guest pressed on this screen once they are back on it as a member. */
export function useResumedPress(press: string, run: () => void): void {
  const isInView = useIsFocused();
  const resume = useEffectEvent(() => {
    if (takeResumedPress(press)) run();
  });
  useEffect(() => {
    if (isInView) resume();
  }, [isInView]);
}
