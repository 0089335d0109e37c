import { createBackendSuccess } from '@/core/backend/result';
import { currentSessionOwnerId } from '@/core/session/account';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { fetchLatestLiveSessionClip, fetchLiveSessionById } from '@/services/live/liveSessionReads';

export function useEndedLive(sessionId: string | undefined) {
  return useScopedRead(sessionId ?? null, async () => {
    const id = sessionId ?? '';
    const [read, clip] = await Promise.all([fetchLiveSessionById(id), fetchLatestLiveSessionClip(id)]);
    if (!read.ok) return read;
    const { session } = read.data;
    // A signed-out visitor may be the host, so show them the broadcast. They must sign in before they can change it.
    const ownerId = currentSessionOwnerId();
    const isOthers = ownerId !== null && ownerId !== session?.createdBy;
    return createBackendSuccess({
      session: isOthers || session?.status === 'removed' ? null : session,
      clip: clip.ok ? clip.data.clip : undefined,
    });
  });
}
