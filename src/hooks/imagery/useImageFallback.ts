import { useEffect, useMemo, useState } from 'react';

import { EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS } from '@config/imagery';

import type { ImageSource } from '@/domain/imagery/imageSource';
import { eventMediaRequestIdentity, isRemoteEventImageSource } from '@/domain/imagery/sources/imageRequests';

interface LoadState {
  identity: string;
  outcome: 'pending' | 'loaded' | 'failed';
}

/**
 * Shows `fallback` (a resolver's answer with `forceFallback`) once `source` has failed, or is remote and
 * has not loaded in time. Another source or owner starts afresh.
 */
export function useImageFallback(source: ImageSource, fallback: ImageSource, ownerId?: string | null) {
  const identity = eventMediaRequestIdentity(ownerId, source);
  const [state, setState] = useState<LoadState>({ identity, outcome: 'pending' });
  if (state.identity !== identity) setState({ identity, outcome: 'pending' });

  // A late report about an earlier source changes nothing.
  const { onImageLoad, onImageError } = useMemo(() => {
    const settle = (outcome: LoadState['outcome']) => () =>
      setState((held) =>
        held.identity !== identity || held.outcome === 'failed' || held.outcome === outcome
          ? held
          : { identity, outcome },
      );
    return { onImageLoad: settle('loaded'), onImageError: settle('failed') };
  }, [identity]);

  const isWaiting = state.outcome === 'pending' && isRemoteEventImageSource(source);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(onImageError, EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting, onImageError]);

  return {
    imageSource: state.outcome === 'failed' ? fallback : source,
    isImageLoaded: !isWaiting,
    onImageLoad,
    onImageError,
  };
}
