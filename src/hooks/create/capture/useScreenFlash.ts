import { useCallback, useState } from 'react';

import { delay } from '@/core/async/timeout';
import type { CameraFacing, CameraFlashMode } from '@/platform/media/camera/cameraTypes';

/** How long the camera needs to adapt to the light. */
const SCREEN_FLASH_DEFAULT_MS = 250;

/** The front camera has no lamp, so it uses the screen as a flash. */
export function shouldTriggerScreenFlash(flash: CameraFlashMode, facing: CameraFacing): boolean {
  return flash === 'on' && facing === 'front';
}

export function useScreenFlash(leadMs = SCREEN_FLASH_DEFAULT_MS) {
  const [isScreenFlashVisible, setVisible] = useState(false);

  const withScreenFlash = useCallback(
    async <Answer>(take: () => Promise<Answer>): Promise<Answer> => {
      setVisible(true);
      try {
        await delay(leadMs);
        return await take();
      } finally {
        setVisible(false);
      }
    },
    [leadMs],
  );

  return { isScreenFlashVisible, withScreenFlash };
}
