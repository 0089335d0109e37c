import { useEffect } from 'react';

import { useCoverPlaybackStore } from '@/stores/events/useCoverPlaybackStore';

/** Whether a video cover may play now. Only one plays at a time. Covers without a playback id ignore this rule. */
export function useCoverPlayback(wantsToPlay: boolean, playbackId: string | undefined): boolean {
  const claim = wantsToPlay ? playbackId : undefined;
  const holdsClaim = useCoverPlaybackStore(({ activeId }) => activeId === claim);

  useEffect(() => {
    if (!claim) return undefined;
    const { activate, deactivate } = useCoverPlaybackStore.getState();
    activate(claim);
    return () => deactivate(claim);
  }, [claim]);

  return wantsToPlay && (!claim || holdsClaim);
}
