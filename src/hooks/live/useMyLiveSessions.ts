import { useIsFocused } from 'expo-router';

import { LOADING_WATCHDOG_MS } from '@/core/async/loadingWatchdog';
import { raceTimeout } from '@/core/async/timeout';
import { createFailures } from '@/core/backend/failures';
import { mapBackendResult } from '@/core/backend/result';
import { isGoLiveAvailable } from '@/domain/live/liveSession';
import { filterLiveSessionsForManageDisplay } from '@/domain/live/managedLiveSessions';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchMyLiveSessions } from '@/services/live/liveSessionReads';

const fail = createFailures({ feature: 'pulse_live', action: 'readMine' });

async function readMySessions() {
  const answer = await raceTimeout(fetchMyLiveSessions(), LOADING_WATCHDOG_MS, () =>
    fail.withCode('NETWORK_ERROR', 'creator_live_sessions_timeout'),
  );
  return mapBackendResult(answer, ({ sessions }) => filterLiveSessionsForManageDisplay(sessions));
}

export function useMyLiveSessions() {
  const ownerId = useSessionOwnerId();
  return useScopedRead(ownerId && isGoLiveAvailable() ? 'my-live-sessions' : null, readMySessions, {
    isInView: useIsFocused(),
  });
}
