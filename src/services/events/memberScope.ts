import type { BackendClient } from '@/core/backend/client';
import { hasRealBackendSession } from '@/core/session/authSession';
import {
  getAuthAccountGeneration,
  getAuthSession,
  type AuthAccountGeneration,
} from '@/core/session/sessionStore';

/**
 * Whether this member is still signed in, with the same account generation, and the backend has confirmed the session.
 */
export function isCurrentMembershipSession(userId: string, generation: AuthAccountGeneration): boolean {
  const session = getAuthSession();
  return (
    hasRealBackendSession(session) &&
    session.resolution !== 'recovering' &&
    session.userId === userId &&
    getAuthAccountGeneration() === generation
  );
}

export function captureMemberScope(userId: string): () => boolean {
  const generation = getAuthAccountGeneration();
  return () => isCurrentMembershipSession(userId, generation);
}

/**
 * Whether the client still uses this member's session. The client changes its session a moment before the store does,
 * so this checks both.
 */
export async function isClientSignedInAs(
  client: BackendClient,
  userId: string,
  isCurrent: () => boolean,
): Promise<boolean> {
  if (!isCurrent()) return false;
  const reply = await client.auth.getSession().catch(() => null);
  return !reply?.error && reply?.data.session?.user.id === userId && isCurrent();
}
