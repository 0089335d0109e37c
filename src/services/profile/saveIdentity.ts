import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

import { invalidateUserBootstrapCache, mapSupabaseWriteError } from './profileWrites';

/** Writes only these two columns, so it is safe even if the rest of the profile couldn't be read. */
export async function saveProfileIdentity(identity: {
  displayName: string;
  username: string;
}): Promise<BackendResult<void>> {
  const write = await beginWrite({ feature: 'profile', action: 'saveIdentity' });
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  const { error, count } = await client
    .from('profiles')
    .update({ display_name: identity.displayName, username: identity.username }, { count: 'exact' })
    .eq('id', userId);

  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return mapSupabaseWriteError(fail, error, 'profiles');
  if (count !== 1) return fail.notFound();

  invalidateUserBootstrapCache();
  return createBackendSuccess(undefined);
}
