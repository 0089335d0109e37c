import type { BackendClient } from '@/core/backend/client';
import { hasRealBackendSession } from '@/core/session/authSession';
import {
  getAuthAccountGeneration,
  getAuthSession,
  type AuthAccountGeneration,
} from '@/core/session/sessionStore';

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

/** The client changes its session a moment before the store does, so this checks both. */
export async function isClientSignedInAs(
  client: BackendClient,
  userId: string,
  isCurrent: () => boolean,
): Promise<boolean> {
  if (!isCurrent()) return false;
  const reply = await client.auth.getSession().catch(() => null);
  return !reply?.error && reply?.data.session?.user.id === userId && isCurrent();
}
