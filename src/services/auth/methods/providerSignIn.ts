import { authSettings } from '@config/auth';

import { type BackendClient, getSupabaseSafe, isSupabaseConfigured } from '@/core/backend/client';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import {
  type AppleAuthErrorCode,
  type GoogleAuthErrorCode,
  mapAppleAuthErrorCode,
  mapGoogleAuthErrorCode,
} from '@/domain/auth/errors/providerErrors';
import { canUseGoogleSignIn, requestGoogleIdentity } from '@/platform/identity/googleSignIn';

import { logAuthPhase } from '../authLog';
import { signInWithApple } from './appleSignIn';

export type SignInMethod = 'apple' | 'google' | 'email_magic_link' | 'phone';

export type ProviderSignInOutcome =
  | { outcome: 'authenticated' | 'email' | 'phone' | 'cancelled' }
  | { outcome: 'error'; errorCode: AppleAuthErrorCode | GoogleAuthErrorCode };

type Ending<Code> = 'authenticated' | 'cancelled' | Code;

export function isGoogleSignInConfigured(): boolean {
  return canUseGoogleSignIn && authSettings.googleWebClientId !== '';
}

export function shouldShowAuthProvider(method: SignInMethod): boolean {
  if (method === 'email_magic_link') return true;
  if (!isSupabaseConfigured()) return false;
  if (method === 'apple') return authSettings.appleSignIn;
  return method === 'google'
    ? authSettings.googleSignIn && isGoogleSignInConfigured()
    : authSettings.phoneSignIn;
}

async function signInWithGoogle(client: BackendClient): Promise<Ending<GoogleAuthErrorCode>> {
  if (!isGoogleSignInConfigured()) return 'unavailable';

  const identity = await requestGoogleIdentity({
    webClientId: authSettings.googleWebClientId,
    iosClientId: authSettings.googleIosClientId || undefined,
  });
  if (identity.type === 'cancelled') return 'cancelled';
  if (identity.type === 'failed') {
    logAuthPhase('google_sign_in_native_error', { code: identity.code, message: identity.message }, 'warn');
    return mapGoogleAuthErrorCode({ mode: 'unavailable', rawMessage: identity.message });
  }
  if (!identity.idToken) return 'missing_token';

  const { error } = await client.auth.signInWithIdToken({ provider: 'google', token: identity.idToken });
  if (!error) return 'authenticated';
  logAuthPhase('google_sign_in_id_token_error', { message: error.message }, 'warn');
  return mapGoogleAuthErrorCode({ rawMessage: error.message });
}

function createProvider<Code extends AppleAuthErrorCode>(
  name: 'apple' | 'google',
  signIn: (client: BackendClient) => Promise<Ending<Code>>,
  classify: (failure: { rawMessage: string }) => Code,
): () => Promise<ProviderSignInOutcome> {
  let isRunning = false;
  const fail = (errorCode: Code | 'unavailable' | 'busy'): ProviderSignInOutcome => ({
    outcome: 'error',
    errorCode,
  });

  return async () => {
    const client = getSupabaseSafe();
    if (!client) return fail('unavailable');
    if (isRunning) return fail('busy');

    isRunning = true;
    try {
      const ending = await signIn(client);
      if (ending === 'authenticated') return { outcome: 'authenticated' };
      return ending === 'cancelled' ? { outcome: 'cancelled' } : fail(ending);
    } catch (error) {
      logAuthPhase(`${name}_sign_in_unexpected_error`, undefined, 'warn');
      return fail(classify({ rawMessage: connectivityMessageFromUnknown(error) }));
    } finally {
      isRunning = false;
    }
  };
}

const METHODS: Record<SignInMethod, () => Promise<ProviderSignInOutcome>> = {
  email_magic_link: async () => ({ outcome: 'email' }),
  phone: async () => ({ outcome: 'phone' }),
  apple: createProvider('apple', signInWithApple, mapAppleAuthErrorCode),
  google: createProvider('google', signInWithGoogle, mapGoogleAuthErrorCode),
};

/** For e-mail and phone, only returns which screen to open. */
export function beginProviderSignIn(method: SignInMethod): Promise<ProviderSignInOutcome> {
  return METHODS[method]();
}
