import { useCallback, useEffect, useRef, useState } from 'react';

import { resolveLiveViewerUiState } from '@/domain/live/viewerState';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useKeepAwake } from '@/hooks/shell/useKeepAwake';
import { CLOSED_VIEW, type LiveView, type LiveViewing, openLiveViewing } from '@/services/live/liveViewing';
import { isLiveStreamingFeatureEnabled } from '@/services/live/media/liveKitSdk';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** One broadcast as a viewer sees it. Whoever signs in or tries again joins anew. */
export function useLiveViewer(sessionId: string) {
  const ownerId = useSessionOwnerId();
  const [attempt, setAttempt] = useState(0);
  const key = `${sessionId}:${ownerId}:${attempt}`;
  const [held, setHeld] = useState<{ key: string; view: LiveView }>({ key, view: CLOSED_VIEW });
  const viewing = useRef<LiveViewing>(undefined);

  useEffect(() => {
    const opened = openLiveViewing(sessionId, (change) =>
      setHeld((last) => ({ key, view: { ...(last.key === key ? last.view : CLOSED_VIEW), ...change } })),
    );
    viewing.current = opened;
    return opened.close;
  }, [key, sessionId]);

  const view = held.key === key ? held.view : CLOSED_VIEW;
  useKeepAwake(view.isConnected);
  const react = useCallback((emoji: string) => {
    const name = useProfileStore.getState().profile?.fanPassport.displayName;
    void viewing.current?.react(emoji, name ?? '');
  }, []);

  const retry = () => setAttempt(attempt + 1);
  const state = resolveLiveViewerUiState({
    ...view,
    featureEnabled: isLiveStreamingFeatureEnabled(),
    sessionStatus: view.session?.status,
  });
  useRetryWhileFailed(state.canRetry, retry);

  return { ...view, state, react, startSound: () => viewing.current?.startSound(), retry };
}
