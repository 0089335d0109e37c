import { createClient, type Session } from '@supabase/supabase-js';

import { backendSettings } from '@config/backend';

import { isOneOf } from '@/core/values/read';
import type { AuthCallbackParams } from '@/domain/auth/authLinks';
import { AUTH_LINK_MISSING_CREDENTIALS_USER_MESSAGE } from '@/domain/auth/errors/linkFailures';
import { createUuid } from '@/platform/identity/crypto';
import { httpFetch } from '@/platform/network/http';

import { isEmailChangeAwaited } from '../accountEmail';
import { readCodeVerifier, removeCodeVerifier } from './codeVerifier';
import { hasAskedForMail } from './mailAddress';

export type Verification = {
  session: Session | null;
  error: { message: string } | null;
  /**
   * The link had a code or hash, which works only once. So the person has just read the e-mail, or signed in on Apple's
   * page. Tokens don't prove that.
   */
  isOneTime: boolean;
  /**
   * The link was requested on this device: its code matches this device's verifier, or its e-mail went to the address
   * entered here.
   */
  isFromThisDevice?: boolean;
  isRecovery: boolean;
  /** A new e-mail address has only one of its two confirmations, so the link didn't create a session. */
  awaitsOtherAddress?: boolean;
};

const EMAIL_LINK_TYPES = ['signup', 'invite', 'magiclink', 'recovery', 'email_change', 'email'] as const;

/**
 * Creates a client that doesn't store its session. It can read the app's code verifier but not remove it, so that a
 * forged link doesn't break the real one. It needs its own storage key, because in a browser, clients with the same key
 * share their events.
 */
function createIsolatedAuthVerificationClient() {
  const storageKey = `link-verifier-${createUuid()}`;
  const storage = {
    getItem: (key: string) => (key === `${storageKey}-code-verifier` ? readCodeVerifier() : null),
    setItem: () => undefined,
    removeItem: () => undefined,
  };
  return createClient(backendSettings.url, backendSettings.anonKey, {
    auth: { storageKey, storage, flowType: 'pkce', autoRefreshToken: false, detectSessionInUrl: false },
    global: { fetch: httpFetch },
  });
}

export function verifyEmailCode(email: string, token: string) {
  return createIsolatedAuthVerificationClient().auth.verifyOtp({ email, token, type: 'email' });
}

export async function verifyLinkCredentials(params: AuthCallbackParams): Promise<Verification> {
  const { auth } = createIsolatedAuthVerificationClient();
  const { access_token, refresh_token, code, token_hash, type } = params;

  if (access_token && refresh_token) {
    const { data, error } = await auth.setSession({ access_token, refresh_token });
    return { session: data.session, error, isOneTime: false, isRecovery: type === 'recovery' };
  }
  if (code) {
    const { data, error } = await auth.exchangeCodeForSession(code);
    // The code has been used now. If removing its verifier fails, the sign-in must still work.
    if (!error) await removeCodeVerifier().catch(() => undefined);
    // The purpose of the code is stored with its verifier, so a link can't change it.
    const isRecovery = 'redirectType' in data && data.redirectType === 'recovery';
    return { session: data.session, error, isOneTime: true, isFromThisDevice: true, isRecovery };
  }
  // Security: an attacker can ask to change their account's address to somebody else's. If the owner of that address
  // confirmed this, they would be signed in to the attacker's account.
  if (type === 'email_change' && !(await isEmailChangeAwaited())) {
    const error = { message: 'This link has expired: no change was asked for on this device' };
    return { session: null, error, isOneTime: true, isRecovery: false };
  }
  if (token_hash && isOneOf(type, EMAIL_LINK_TYPES)) {
    const { data, error } = await auth.verifyOtp({ token_hash, type });
    const { session } = data;
    return {
      session,
      error,
      isOneTime: true,
      isFromThisDevice: await hasAskedForMail(session?.user.email),
      isRecovery: type === 'recovery',
      awaitsOtherAddress: type === 'email_change' && !session && !error,
    };
  }

  const error = { message: AUTH_LINK_MISSING_CREDENTIALS_USER_MESSAGE };
  return { session: null, error, isOneTime: false, isRecovery: false };
}
