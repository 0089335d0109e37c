import { useEffect, useRef } from 'react';

import type { ClipRecorder } from './useClipRecorder';

export const CAMERA_HOLD_TO_RECORD_MS = 225;

export function useHoldToRecordCapture(recorder: ClipRecorder, onPhoto: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasBeenHeld = useRef(false);
  useEffect(() => () => clearTimeout(timer.current), []);

  function release() {
    clearTimeout(timer.current);
    if (hasBeenHeld.current) recorder.stop();
  }

  return {
    onPressIn() {
      hasBeenHeld.current = false;
      timer.current = setTimeout(() => {
        hasBeenHeld.current = true;
        void recorder.start();
      }, CAMERA_HOLD_TO_RECORD_MS);
    },
    onPressOut: release,
    /** Called before or after `onPressOut`. Screen readers call only `onPress`. */
    onPress() {
      release();
      if (!hasBeenHeld.current && !recorder.isBusy()) onPhoto();
      hasBeenHeld.current = false;
    },
  };
}
