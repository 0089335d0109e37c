import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';

export type MutualFollowContact = {
  userId: string;
  displayName: string;
  username: string | null;
  avatarUrl: string | null;
  isVerified: boolean;
};

export const fetchMutualFollowContacts = neverThrowing(
  { feature: 'dm', message: 'mutual_follow_read_failed' },
  async (): Promise<BackendResult<MutualFollowContact[]>> => {
    const read = await beginMemberRead({ feature: 'dm', action: 'fetchMutualFollows' });
    if (!read.ok) return read;

    const { client, account, fail } = read.data;
    const { data, error } = await client.rpc('get_my_mutual_follows');
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) return fail.fromDatabase(error);
    return createBackendSuccess(
      data.map((row) => ({
        userId: row.user_id,
        displayName: trimToNull(row.display_name) ?? 'Oravine member',
        username: trimToNull(row.username),
        avatarUrl: trimToNull(row.avatar_url),
        isVerified: row.is_verified,
      })),
    );
  },
);
