import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { takeResumedPress } from '@/services/auth/resume/resumedPress';

/** After a guest pressed something on this screen and signed in, runs the action once they are back on the screen. */
export function useResumedPress(press: string, run: () => void): void {
  const isInView = useIsFocused();
  const resume = useEffectEvent(() => {
    if (takeResumedPress(press)) run();
  });
  useEffect(() => {
    if (isInView) resume();
  }, [isInView]);
}
