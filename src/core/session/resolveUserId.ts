import { getSupabaseSafe } from '../backend/client';
import { isUuid } from '../text/uuid';
import { resolveAuthSessionUserIdFromStore } from './account';

export type ResolvedUserId = {
  userId?: string;
  source: 'store' | 'supabase' | 'none';
  /** True if the stored session couldn't be read. Somebody may be signed in then, even though no user was found. */
  unavailable?: boolean;
};

/** Also finds a user that the backend client knows but the store doesn't know yet. */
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
