import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

import { invalidateUserBootstrapCache, mapSupabaseWriteError } from './profileWrites';

/** Writes these two columns alone, so it is safe for a profile that could not be read in full. */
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
