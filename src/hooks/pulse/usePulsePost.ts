import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess } from '@/core/backend/result';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchPulsePostById } from '@/services/pulse/content/contentReads';

async function readPost(postId: string) {
  const { post, sourceStatus, debugReason } = await fetchPulsePostById(postId);
  return sourceStatus === 'fallback'
    ? createFailures({ feature: 'pulse', action: 'readPost' }).fromDatabase({ message: debugReason })
    : createBackendSuccess(post);
}

/** A hidden or deleted post is null, without an error. */
export function usePulsePost(postId: string) {
  const viewerId = useSessionOwnerId();
  const { data, ...read } = useScopedRead(
    JSON.stringify([postId, viewerId]),
    () => readPost(postId),
    useWhileOpen(),
  );
  return { ...read, post: data ?? null };
}
