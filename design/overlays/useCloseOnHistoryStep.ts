import { useEffect, useEffectEvent } from 'react';

import { subscribeToHistorySteps } from '@/platform/app/browserHistory';

/**
 * Closes an overlay when the browser's Back or Forward, or on a phone a link or a push, changes the screen under it.
 * Otherwise the overlay would stay open and act on a screen that is gone.
 */
export function useCloseOnHistoryStep(onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => subscribeToHistorySteps(() => close()), []);
}
