import { ensureBackendAuthSession } from './authCheck';
import { isSupabaseConfigured } from './client';
import { type BackendErrorResult, createBackendError } from './result';
import { areTablesAvailable, type BackendActionKind } from './tables';
import { isBackendWritesEnabled } from './writeSwitch';

export type GuardOptions = { kind?: BackendActionKind; requireAuth?: boolean };

export function checkBuildAllows(
  access: 'read' | 'write',
  kind: BackendActionKind | undefined,
): BackendErrorResult | null {
  if (!isSupabaseConfigured()) return createBackendError('ENV_MISSING', 'supabase_env_missing');
  if (access === 'write' && !isBackendWritesEnabled()) {
    return createBackendError('WRITES_DISABLED', 'backend_writes_disabled', {
      recoverable: false,
      userMessage: 'outcomes.savingDisabled',
    });
  }
  if (!areTablesAvailable(kind)) {
    return createBackendError('SCHEMA_UNAVAILABLE', 'backend_schema_not_verified', {
      recoverable: false,
      userMessage: 'outcomes.actionNotOnDatabase',
    });
  }
  return null;
}

async function guard(access: 'read' | 'write', options: GuardOptions): Promise<BackendErrorResult | null> {
  const refusal = checkBuildAllows(access, options.kind);
  if (refusal || !options.requireAuth) return refusal;
  const session = await ensureBackendAuthSession();
  return session.ok ? null : session;
}

/** Returns null if the write may continue. */
export function guardBackendWrite(options: GuardOptions): Promise<BackendErrorResult | null> {
  return guard('write', options);
}
