/*
 * Sends the signed-in member back to the first onboarding step by updating their profile row.
 */
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { beginProfileWrite, invalidateUserBootstrapCache } from '@/services/profile/profileWrites';

export async function reopenOnboarding(): Promise<BackendResult<{ reopened: true }>> {
  const write = await beginProfileWrite('reopenOnboarding');
  if (!write.ok) return write;

  const { client, userId, fail } = write.data;
  const { error } = await client
    .from('profiles')
    .update({ onboarding_completed: false, onboarding_step: 1 })
    .eq('id', userId);
  if (error) return fail.fromDatabase(error);
  // Runs only after the update has succeeded. Otherwise, the cached start-up data could still say
  // that onboarding is complete.
  invalidateUserBootstrapCache();
  return createBackendSuccess({ reopened: true });
}
