import { useCallback, useEffect, useRef, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import type { CapturePermission } from '@/platform/media/camera/cameraTypes';
import { capturePermissions } from '@/platform/media/camera/capturePermissions';

const { camera } = capturePermissions;

export function useCameraPermission() {
  const [permission, setPermission] = useState<CapturePermission | null>(null);
  const latest = useRef(permission);
  useEffect(() => void (latest.current = permission), [permission]);

  useEffect(() => {
    let isOpen = true;
    const accept = (answer: CapturePermission) => {
      if (isOpen) setPermission(answer);
    };
    const unknown = () => accept({ granted: false, canAskAgain: true });
    camera
      .read()
      .then((known) => (known.granted || !known.canAskAgain ? known : camera.request()))
      .then(accept, unknown);
    // The member may have changed the permission in the settings. If no camera was found before, only requesting it
    // again shows whether there is one now.
    const stop = subscribeToForegroundReturn(() => {
      const look = latest.current?.isMissing ? camera.request : camera.read;
      look().then(accept, unknown);
    });
    return () => {
      isOpen = false;
      stop();
    };
  }, []);

  const canAsk = permission?.canAskAgain ?? false;
  const request = useCallback(async () => {
    if (canAsk) setPermission(await camera.request());
    else await openAppSettings();
  }, [canAsk]);

  return { permission, canRequest: canAsk || canOpenAppSettings, request };
}
