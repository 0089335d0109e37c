import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import {
  AUTH_PROFILE_BOOTSTRAP_TIMEOUT_MS,
  AuthBootstrapTimeoutError,
  withAuthBootstrapTimeout,
} from '@/domain/auth/bootstrapTimeout';

import { logAuthGate, logAuthPhase } from './authLog';

export type EnsureUserProfileResult = {
  /** Also true if there was nothing to do. */
  ok: boolean;
  profileExists: boolean;
  profileCreated: boolean;
  errorCode?: string;
  message?: string;
};

const NO_PROFILE = { profileExists: false, profileCreated: false };

function failure(errorCode: string, message: string): EnsureUserProfileResult {
  return { ...NO_PROFILE, ok: false, errorCode, message };
}

function failStep(step: 'select' | 'save' | 'confirmation', errorCode: string, message: string) {
  logAuthPhase(`ensureUserProfile ${step} failed`, { message }, step === 'select' ? 'warn' : 'error');
  return failure(errorCode, message);
}

function failFromThrown(error: unknown): EnsureUserProfileResult {
  const errorCode = error instanceof AuthBootstrapTimeoutError ? 'timeout' : 'exception';
  const message = connectivityMessageFromUnknown(error);
  logAuthPhase('ensureUserProfile exception', { message, errorCode }, 'error');
  return failure(errorCode, message);
}

async function findOrCreate(client: BackendClient, id: string): Promise<EnsureUserProfileResult> {
  const readRow = () => client.from('profiles').select('id').eq('id', id).maybeSingle();

  logAuthPhase('profile lookup started');
  const stored = await readRow();
  if (stored.error) return failStep('select', 'select_failed', stored.error.message);
  logAuthPhase('profile lookup completed', { profileExists: stored.data !== null });
  if (stored.data) return { ok: true, profileExists: true, profileCreated: false };

  logAuthPhase('missing-profile creation started');
  const { error } = await client
    .from('profiles')
    .upsert({ id }, { onConflict: 'id', ignoreDuplicates: true });
  if (error) return failStep('save', 'save_failed', error.message);

  const created = await readRow();
  if (created.error) return failStep('confirmation', 'select_failed', created.error.message);
  if (!created.data) return failStep('confirmation', 'save_failed', 'profile_insert_not_confirmed');
  return { ok: true, profileExists: true, profileCreated: true };
}

/** Creates the member's row in `profiles` if it is missing, because other records refer to it. */
export async function ensureUserProfile(): Promise<EnsureUserProfileResult> {
  const userId = resolveAuthSessionUserIdFromStore();
  const client = getSupabaseSafe();
  if (!isBackendWritesEnabled()) return { ...NO_PROFILE, ok: true, errorCode: 'writes_disabled' };
  if (!userId) return { ...NO_PROFILE, ok: true, errorCode: 'no_session' };
  if (!client) return failure('client_unavailable', 'Supabase client unavailable');

  const email = getAuthSession().email ?? userId;
  const result = await withAuthBootstrapTimeout(
    findOrCreate(client, userId),
    AUTH_PROFILE_BOOTSTRAP_TIMEOUT_MS,
    'ensureUserProfile',
  ).catch(failFromThrown);

  const { profileExists, profileCreated, message } = result;
  logAuthGate({
    email,
    action: 'completeSession',
    sessionExists: true,
    profileExists,
    profileCreated,
    message,
  });
  return result;
}
