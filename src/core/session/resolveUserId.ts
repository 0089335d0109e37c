import { getSupabaseSafe } from '../backend/client';
import { isUuid } from '../text/uuid';
import { resolveAuthSessionUserIdFromStore } from './account';

export type ResolvedUserId = {
  userId?: string;
  source: 'store' | 'supabase' | 'none';
  /** The stored session could not be read, so "nobody" is not a sure answer. */
  unavailable?: boolean;
};

/** Also finds a user whom the client knows and the store does not know yet. */
export async function resolveAuthSessionUserId(): Promise<ResolvedUserId> {
  const storedId = resolveAuthSessionUserIdFromStore();
  if (storedId) return { userId: storedId, source: 'store' };

  const client = getSupabaseSafe();
  if (!client) return { source: 'none' };

  const answer = await client.auth.getSession().catch(() => null);
  if (!answer || answer.error) return { source: 'none', unavailable: true };
  const userId = answer.data.session?.user.id;
  return isUuid(userId) ? { userId, source: 'supabase' } : { source: 'none' };
}
