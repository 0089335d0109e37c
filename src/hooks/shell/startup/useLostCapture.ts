import { useEffect } from 'react';

import { getPlatformName } from '@/platform/app/appInfo';

/** Only Android ends an app whose camera is open. */
export function useLostCapture(): void {
  useEffect(() => {
    if (getPlatformName() !== 'android') return;
    void import('@/stores/media/lostCapture')
      .then(({ offerLostCapture }) => offerLostCapture())
      .catch(() => undefined);
  }, []);
}
