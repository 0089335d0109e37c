import { useEffect } from 'react';

import { useCoverPlaybackStore } from '@/stores/events/useCoverPlaybackStore';

/** Only one cover with a playback id plays at a time. */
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
