import { useEffect, useEffectEvent } from 'react';

import { subscribeToHistorySteps } from '@/platform/app/browserHistory';

/** A browser's Back changes the screen under an overlay, which would stay and act on the screen that is gone. */
export function useCloseOnHistoryStep(onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => subscribeToHistorySteps(() => close()), []);
}
