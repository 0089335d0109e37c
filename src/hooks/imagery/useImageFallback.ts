import { useEffect, useMemo, useState } from 'react';

import { EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS } from '@config/imagery';
import { prefetchSceneImages } from '@design/media/SceneImage';

import { type ImageSource, readImageAddress } from '@/domain/imagery/imageSource';
import { eventMediaRequestIdentity, isRemoteEventImageSource } from '@/domain/imagery/sources/imageRequests';

type Outcome = 'pending' | 'loaded' | 'late' | 'failed';

interface LoadState {
  identity: string;
  outcome: Outcome;
}

/** If the picture loads only after the time limit, it still replaces the fallback. */
export function useImageFallback(source: ImageSource, fallback: ImageSource, ownerId?: string | null) {
  const identity = eventMediaRequestIdentity(ownerId, source);
  const [state, setState] = useState<LoadState>({ identity, outcome: 'pending' });
  if (state.identity !== identity) setState({ identity, outcome: 'pending' });

  // Ignore events of an earlier source, and of the fallback itself.
  const { onImageLoad, onImageError, onTimeout, onLateArrival } = useMemo(() => {
    const move = (from: readonly Outcome[], outcome: Outcome) => () =>
      setState((held) =>
        held.identity === identity && from.includes(held.outcome) ? { identity, outcome } : held,
      );
    return {
      onImageLoad: move(['pending'], 'loaded'),
      onImageError: move(['pending', 'loaded'], 'failed'),
      onTimeout: move(['pending'], 'late'),
      onLateArrival: move(['late'], 'loaded'),
    };
  }, [identity]);

  const isWaiting = state.outcome === 'pending' && isRemoteEventImageSource(source);
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(onTimeout, EVENT_REMOTE_IMAGE_LOAD_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting, onTimeout]);

  const lateAddress = state.outcome === 'late' ? readImageAddress(source) : null;
  useEffect(() => {
    if (lateAddress === null) return;
    void prefetchSceneImages([lateAddress]).then((hasArrived) => hasArrived && onLateArrival());
  }, [lateAddress, onLateArrival]);

  const isReplaced = state.outcome === 'late' || state.outcome === 'failed';
  return {
    imageSource: isReplaced ? fallback : source,
    isImageLoaded: !isWaiting,
    onImageLoad,
    onImageError,
  };
}
