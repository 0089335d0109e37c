import { useEffect } from 'react';

import { liveHostLog } from '@/core/telemetry/liveHostLog';
import { trimToEmpty } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import type { PulseLiveSession } from '@/domain/live/liveSession';
import { touchPulseLiveSessionHeartbeat } from '@/services/live/liveSessionWrites';

export const LIVE_SESSION_HEARTBEAT_INTERVAL_MS = 20 * SECOND_MS;

type HeartbeatOptions = {
  enabled?: boolean;
  onSession?: (session: PulseLiveSession) => void;
  /** Called if the broadcast has ended on the backend, or isn't the member's own. */
  onCanonicalMiss?: () => void;
};

/** Pass stable callbacks, because new ones restart the timer. */
export function useLiveSessionHeartbeat(
  sessionId: string | null | undefined,
  { enabled = true, onSession, onCanonicalMiss }: HeartbeatOptions = {},
): void {
  const id = enabled ? trimToEmpty(sessionId) : '';

  useEffect(() => {
    if (!id) return undefined;
    let isBeating = true;

    async function beat() {
      const answer = await touchPulseLiveSessionHeartbeat(id);
      if (!isBeating || !answer.ok || answer.sourceStatus !== 'backend') return;
      if (answer.data.session) onSession?.(answer.data.session);
      else onCanonicalMiss?.();
    }

    liveHostLog('heartbeat started', { layer: 'heartbeat', liveSessionId: id });
    void beat();
    const timer = setInterval(() => void beat(), LIVE_SESSION_HEARTBEAT_INTERVAL_MS);
    return () => {
      isBeating = false;
      clearInterval(timer);
    };
  }, [id, onSession, onCanonicalMiss]);
}
