import type { Session } from '@supabase/supabase-js';

import { getSupabaseSafe } from '@/core/backend/client';
import { getAuthSession } from '@/core/session/sessionStore';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { SECOND_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

const NEAR_EXPIRY_MS = 30 * SECOND_MS;

type ClientSession = { session: Session | null; refreshAttempted: boolean; getSessionError: string | null };

async function readClientSession(): Promise<ClientSession> {
  const read: ClientSession = { session: null, refreshAttempted: false, getSessionError: null };
  const auth = getSupabaseSafe()?.auth;
  if (!auth) return read;

  try {
    const { data, error } = await auth.getSession();
    const isNearExpiry = (data.session?.expires_at ?? Infinity) * SECOND_MS - Date.now() <= NEAR_EXPIRY_MS;
    read.refreshAttempted = isNearExpiry && Boolean(data.session?.refresh_token);
    const refreshed = read.refreshAttempted ? await auth.refreshSession() : null;
    read.session = refreshed?.data.session ?? data.session;
    read.getSessionError = (refreshed?.error ?? error)?.message ?? null;
  } catch (error) {
    read.getSessionError = error instanceof Error ? error.message : 'get_session_failed';
  }
  return read;
}

function hintAtRefusal(storeUserId: string | null, supabaseUserId: string | null): string | null {
  if (!supabaseUserId) return 'supabase_session_missing';
  return storeUserId && storeUserId !== supabaseUserId ? 'store_user_id_mismatch_auth_uid' : null;
}

/**
 * Logs whether the store and the backend client have the same signed-in member. If they don't, this is usually why
 * publishing was refused.
 */
export async function logPublishAuthDiagnostics(context: string) {
  const store = getAuthSession();
  const { session, ...attempt } = await readClientSession();
  const storeUserId = store.userId ?? null;
  const supabaseUserId = session?.user.id ?? null;
  const expiresAt = session?.expires_at ?? null;

  const record = {
    ...attempt,
    context,
    storeUserId,
    storeAuthenticated: store.isAuthenticated,
    supabaseUserId,
    expiresAt,
    expiresAtIso: expiresAt === null ? null : toIso(expiresAt * SECOND_MS),
    sessionMatch: storeUserId !== null && storeUserId === supabaseUserId,
  };
  logFeatureEvent({
    feature: 'create',
    event: 'publish_auth_diagnostic',
    level: record.sessionMatch ? 'info' : 'warn',
    data: { ...record, rlsHint: hintAtRefusal(storeUserId, supabaseUserId) },
  });
  return record;
}
