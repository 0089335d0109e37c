import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe } from '@/core/backend/client';
import { MINUTE_MS } from '@/core/time/durations';

type RoleRead = { role: string | null; ok: boolean };

export const PROFILE_ROLE_TTL_MS = 5 * MINUTE_MS;

const knownRoles = new Map<string, { role: string | null; readAt: number }>();
const reads = createInFlight<RoleRead>();

/** Only for deciding what to show. The database checks what a role may do. */
export async function readProfileRole(userId: string, now: () => number = Date.now): Promise<RoleRead> {
  const known = knownRoles.get(userId);
  if (known && now() - known.readAt < PROFILE_ROLE_TTL_MS) return { role: known.role, ok: true };

  return reads.run(userId, async () => {
    const answer = await getSupabaseSafe()?.from('profiles').select('role').eq('id', userId).maybeSingle();
    if (!answer || answer.error) return { role: null, ok: false };

    const role = answer.data?.role ?? null;
    knownRoles.set(userId, { role, readAt: now() });
    return { role, ok: true };
  });
}

export function invalidateProfileRole(userId?: string): void {
  if (userId) knownRoles.delete(userId);
  else knownRoles.clear();
}
