import { getSupabaseSafe } from '@/core/backend/client';

export async function readAccountCreatedAt(userId: string): Promise<string | undefined> {
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => undefined);
  const user = answer?.data.session?.user;
  return user?.id === userId ? user.created_at : undefined;
}
