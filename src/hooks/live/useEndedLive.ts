import { createBackendSuccess } from '@/core/backend/result';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchLatestLiveSessionClip, fetchLiveSessionById } from '@/services/live/liveSessionReads';

/** A live of the member's own, and its newest clip. No session means that there is none. */
export function useEndedLive(sessionId: string | undefined) {
  return useScopedRead(sessionId ?? null, async () => {
    const id = sessionId ?? '';
    const [read, clip] = await Promise.all([fetchLiveSessionById(id), fetchLatestLiveSessionClip(id)]);
    if (!read.ok) return read;
    return createBackendSuccess({ session: read.data.session, clip: clip.ok ? clip.data.clip : null });
  });
}
