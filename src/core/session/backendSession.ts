import type { Session } from '@supabase/supabase-js';

import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { trimToEmpty } from '../text/trim';
import type { AuthProvider, AuthSession } from './authSession';
import { getAuthSession, setAuthSession } from './sessionStore';

/** A copy of the last applied session, without tokens, so that the app can start signed in while offline. */
export const AUTH_SESSION_STORAGE_KEY = 'lumaroo:auth:session:v1';

let transition = 0;

/**
 * A task can store this number when it starts. If the number has changed when the task ends, its result is outdated.
 */
export function getAuthSessionTransition(): number {
  return transition;
}

export function markAuthSessionTransition(): number {
  transition += 1;
  return transition;
}

export function inferAuthProviderFromSupabase({ user }: Session): AuthProvider {
  const providers = [
    trimToEmpty(user.app_metadata?.provider),
    ...(user.identities ?? []).map((identity) => identity.provider),
  ];
  if (providers.includes('apple')) return 'apple';
  return providers.includes('google') ? 'google' : 'email_magic_link';
}

export function mapSupabaseSession(backendSession: Session): AuthSession {
  const { user, expires_at: expiresAt } = backendSession;
  const current = getAuthSession();
  const known = current.isAuthenticated && current.userId === user.id ? current : undefined;
  const provider = inferAuthProviderFromSupabase(backendSession);

  return {
    isHydrated: true,
    resolution: 'resolved',
    isAuthenticated: true,
    userId: user.id,
    email: user.email || known?.email,
    role: 'user',
    // The provider is also 'email_magic_link' if the session names none. So keep a provider that is already known.
    provider: provider === 'email_magic_link' ? (known?.provider ?? provider) : provider,
    accessExpiresAt: expiresAt ?? known?.accessExpiresAt,
  };
}

/** Stores a signed-in session in memory and on the device, without the side effects of signing in. */
export function storeAuthenticatedSession(session: AuthSession): void {
  markAuthSessionTransition();
  const text = JSON.stringify(session);
  // This runs for every backend call that needs a signed-in member. An unchanged session must not rerender the app.
  if (text !== JSON.stringify(getAuthSession())) setAuthSession(session);
  keyValueStorage
    .setItem(AUTH_SESSION_STORAGE_KEY, text)
    .catch(() => console.warn('[authSessionStore] Local session cache write failed'));
}

export function syncSessionFromSupabaseAuth(backendSession: Session): void {
  storeAuthenticatedSession(mapSupabaseSession(backendSession));
}
