import type { Session } from '@supabase/supabase-js';

import { createInFlight } from '../async/inFlight';
import { syncSessionFromSupabaseAuth } from '../session/backendSession';
import { ensureSessionHydrated, getAuthAccountGeneration, getAuthSession } from '../session/sessionStore';
import { isUuid } from '../text/uuid';
import { SECOND_MS } from '../time/durations';
import { getSupabaseSafe } from './client';
import { readErrorCode } from './databaseErrors';
import { type BackendResult, createBackendError, createBackendSuccess } from './result';

type AuthCheck = BackendResult<{ userId: string }>;

const REFRESH_MARGIN_MS = 30 * SECOND_MS;
const SESSION_GONE_CODES = [
  'session_not_found',
  'session_expired',
  'refresh_token_not_found',
  'user_not_found',
];

const pendingChecks = createInFlight<AuthCheck>();

const accountChanged = () => createBackendError('NETWORK_ERROR', 'auth_account_changed');
const signInRequired = () => createBackendError('AUTH_REQUIRED', 'auth_required_for_write');

export function isSessionGoneError(error: unknown): boolean {
  return SESSION_GONE_CODES.includes(readErrorCode(error));
}

function failFromSessionError(error: unknown): AuthCheck {
  if (isSessionGoneError(error)) return signInRequired();
  return createBackendError('NETWORK_ERROR', 'auth_session_resolve_failed');
}

function expiresWithin({ expires_at: expiresAt }: Session, marginMs: number): boolean {
  return expiresAt !== undefined && expiresAt * SECOND_MS <= Date.now() + marginMs;
}

function acceptSession(session: Session | null): AuthCheck {
  if (!session?.user?.id || !session.access_token || expiresWithin(session, 0)) {
    return createBackendError('NETWORK_ERROR', 'auth_session_unusable');
  }
  const userId: string = session.user.id;
  if (!isUuid(userId)) {
    return createBackendError('AUTH_SESSION_MISSING', 'mock_session_not_backend_ready', {
      sourceStatus: 'fallback',
    });
  }
  const storedUserId = getAuthSession().userId;
  if (storedUserId && storedUserId !== userId) return accountChanged();

  syncSessionFromSupabaseAuth(session);
  return createBackendSuccess({ userId });
}

async function checkSession(isStale: () => boolean): Promise<AuthCheck> {
  await ensureSessionHydrated();
  if (isStale()) return accountChanged();

  const client = getSupabaseSafe();
  if (!client) return createBackendError('ENV_MISSING', 'supabase_env_missing');

  const stored = await client.auth.getSession();
  if (isStale()) return accountChanged();
  if (stored.error) return failFromSessionError(stored.error);

  const { session } = stored.data;
  if (!session?.user?.id) return signInRequired();
  if (!expiresWithin(session, REFRESH_MARGIN_MS)) return acceptSession(session);
  if (!session.refresh_token) return createBackendError('NETWORK_ERROR', 'auth_refresh_token_unavailable');

  const refreshed = await client.auth.refreshSession();
  if (isStale()) return accountChanged();
  return refreshed.error ? failFromSessionError(refreshed.error) : acceptSession(refreshed.data.session);
}

export function ensureBackendAuthSession(): Promise<AuthCheck> {
  const generation = getAuthAccountGeneration();
  const isStale = () => getAuthAccountGeneration() !== generation;
  return pendingChecks.run(String(generation), () =>
    checkSession(isStale).catch((error: unknown) =>
      isStale() ? accountChanged() : failFromSessionError(error),
    ),
  );
}
