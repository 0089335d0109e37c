import { useCallback, useEffect, useRef, useState } from 'react';

import { resolveLiveViewerUiState } from '@/domain/live/viewerState';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useKeepAwake } from '@/hooks/shell/useKeepAwake';
import { CLOSED_VIEW, type LiveView, type LiveViewing, openLiveViewing } from '@/services/live/liveViewing';
import { isLiveStreamingFeatureEnabled } from '@/services/live/media/liveKitSdk';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function useLiveViewer(sessionId: string) {
  const ownerId = useSessionOwnerId();
  const [attempt, setAttempt] = useState(0);
  const key = `${sessionId}:${ownerId}`;
  const [held, setHeld] = useState<{ key: string; view: LiveView }>({ key, view: CLOSED_VIEW });
  const viewing = useRef<LiveViewing>(undefined);

  useEffect(() => {
    let view = CLOSED_VIEW;
    const opened = openLiveViewing(sessionId, (change) => {
      view = { ...view, ...change };
      setHeld({ key, view });
    });
    viewing.current = opened;
    return opened.close;
  }, [key, sessionId, attempt]);

  const view = held.key === key ? held.view : CLOSED_VIEW;
  useKeepAwake(view.isConnected);
  const react = useCallback((emoji: string) => {
    const name = useProfileStore.getState().profile?.fanPassport.displayName;
    void viewing.current?.react(emoji, name ?? '');
  }, []);

  const retryQuietly = () => setAttempt(attempt + 1);
  function retry() {
    setHeld({ key, view: CLOSED_VIEW });
    retryQuietly();
  }
  const state = resolveLiveViewerUiState({
    ...view,
    featureEnabled: isLiveStreamingFeatureEnabled(),
    sessionStatus: view.session?.status,
  });
  useRetryWhileFailed(state.canRetry, retryQuietly);

  return { ...view, state, react, startSound: () => viewing.current?.startSound(), retry };
}
