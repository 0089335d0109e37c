import { getSupabaseSafe } from '@/core/backend/client';

/** Undefined when the client's session is not that member's, or cannot be read. */
export async function readAccountCreatedAt(userId: string): Promise<string | undefined> {
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => undefined);
  const user = answer?.data.session?.user;
  return user?.id === userId ? user.created_at : undefined;
}
