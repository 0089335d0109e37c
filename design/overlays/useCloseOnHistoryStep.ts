import { useEffect, useEffectEvent } from 'react';

import { subscribeToHistorySteps } from '@/platform/app/browserHistory';

/**
 * Closes an overlay when the screen under it changes: in a browser through Back or Forward, on a phone through a link
 * or a push. Otherwise, the overlay would stay open and act on a screen that is gone.
 */
export function useCloseOnHistoryStep(onClose: () => void): void {
  const close = useEffectEvent(onClose);
  useEffect(() => subscribeToHistorySteps(() => close()), []);
}
