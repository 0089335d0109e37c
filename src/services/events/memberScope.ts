import type { BackendClient } from '@/core/backend/client';
import { hasRealBackendSession } from '@/core/session/authSession';
import {
  getAuthAccountGeneration,
  getAuthSession,
  type AuthAccountGeneration,
} from '@/core/session/sessionStore';

/** This member has been signed in since that generation, and the backend has confirmed the session. */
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

/** The client changes its session a moment before the store hears of it, so both are asked. */
export async function clientActsFor(
  client: BackendClient,
  userId: string,
  isCurrent: () => boolean,
): Promise<boolean> {
  if (!isCurrent()) return false;
  const reply = await client.auth.getSession().catch(() => null);
  return !reply?.error && reply?.data.session?.user.id === userId && isCurrent();
}
