import { useEffect } from 'react';

import { useCoverPlaybackStore } from '@/stores/events/useCoverPlaybackStore';

/** Covers with a playback id play one at a time. Covers without one aren't limited. */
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
