import { useFocusEffect } from 'expo-router';
import { useCallback, useEffectEvent } from 'react';

import { takeResumedPress } from '@/services/auth/resume/resumedPress';

/** Does what a guest pressed on this screen once they are back on it as a member. */
export function useResumedPress(press: string, run: () => void): void {
  const resume = useEffectEvent(() => {
    if (takeResumedPress(press)) run();
  });
  useFocusEffect(useCallback(() => resume(), []));
}
