import { createBackendSuccess } from '@/core/backend/result';
import { currentSessionOwnerId } from '@/core/session/account';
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
    // A guest may be its host, and is asked to sign in before they change it.
    const ownerId = currentSessionOwnerId();
    const isOthers = ownerId !== null && ownerId !== session?.createdBy;
    return createBackendSuccess({
      session: isOthers || session?.status === 'removed' ? null : session,
      clip: clip.ok ? clip.data.clip : undefined,
    });
  });
}
