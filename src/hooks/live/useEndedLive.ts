import { createBackendSuccess } from '@/core/backend/result';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchLatestLiveSessionClip, fetchLiveSessionById } from '@/services/live/liveSessionReads';

/**
 * A live of the member's own, and its newest clip, which is undefined when it could not be read. No session means that
 * there is none, or none any more.
 */
export function useEndedLive(sessionId: string | undefined) {
  return useScopedRead(sessionId ?? null, async () => {
    const id = sessionId ?? '';
    const [read, clip] = await Promise.all([fetchLiveSessionById(id), fetchLatestLiveSessionClip(id)]);
    if (!read.ok) return read;
    const { session } = read.data;
    return createBackendSuccess({
      session: session?.status === 'removed' ? null : session,
      clip: clip.ok ? clip.data.clip : undefined,
    });
  });
}
