import { useEffect, useRef } from 'react';

import type { ClipRecorder } from './useClipRecorder';

/** How long a press lasts before it becomes a recording. */
export const CAMERA_HOLD_TO_RECORD_MS = 225;

/** For a shutter that takes a photo when tapped, and records for as long as it is held. */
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
    /** Comes before or after the release, and alone from a screen reader. */
    onPress() {
      release();
      if (!hasBeenHeld.current && !recorder.isBusy()) onPhoto();
      hasBeenHeld.current = false;
    },
  };
}
