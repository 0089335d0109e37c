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
  /** A code or hash works once, and so shows that the person has just read the mail. Tokens show no such thing. */
  isOneTime: boolean;
  /** The link was asked for here: its code fits this device's verifier, or its mail went to the address given here. */
  isFromThisDevice?: boolean;
  isRecovery: boolean;
  /** A new e-mail address has one of its two confirmations, and signs nobody in yet. */
  awaitsOtherAddress?: boolean;
};

const EMAIL_LINK_TYPES = ['signup', 'invite', 'magiclink', 'recovery', 'email_change', 'email'] as const;

/**
 * A client whose session goes nowhere. It reads the app's code verifier but cannot remove it, so a forged link does
 * not spoil the real one. Its key is its own, because in a browser clients that share a key share their events.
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

/** Asks the backend whom an e-mailed code belongs to, without signing anyone in. */
export function verifyEmailCode(email: string, token: string) {
  return createIsolatedAuthVerificationClient().auth.verifyOtp({ email, token, type: 'email' });
}

/** Asks the backend whom a link's credentials belong to, without signing anyone in. */
export async function verifyLinkCredentials(params: AuthCallbackParams): Promise<Verification> {
  const { auth } = createIsolatedAuthVerificationClient();
  const { access_token, refresh_token, code, token_hash, type } = params;

  if (access_token && refresh_token) {
    const { data, error } = await auth.setSession({ access_token, refresh_token });
    return { session: data.session, error, isOneTime: false, isRecovery: type === 'recovery' };
  }
  if (code) {
    const { data, error } = await auth.exchangeCodeForSession(code);
    // The code is used up by now, so a verifier that stays must not end the sign-in.
    if (!error) await removeCodeVerifier().catch(() => undefined);
    // What the code was asked for is stored with its verifier, where no link can change it.
    const isRecovery = 'redirectType' in data && data.redirectType === 'recovery';
    return { session: data.session, error, isOneTime: true, isFromThisDevice: true, isRecovery };
  }
  // Anyone can ask for a change of their account to somebody else's address. Once its owner confirmed that, they would sign
  // in to the stranger's account.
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
