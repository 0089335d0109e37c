import type { BackendClient } from '@/core/backend/client';
import { formatAppleDisplayName, shouldTryAppleBrowserAfterNativeFailure } from '@/domain/auth/appleIdentity';
import { type AppleAuthErrorCode, mapAppleAuthErrorCode } from '@/domain/auth/errors/providerErrors';
import { requestAppleIdentity } from '@/platform/identity/appleSignIn';
import { openBrowserSession } from '@/platform/identity/browserSession';
import { createUuid, sha256Hex } from '@/platform/identity/crypto';
import { getPageOrigin } from '@/platform/links/incomingLinks';

import { logAuthPhase } from '../authLog';
import { requestAuth } from '../authRequest';
import { finishSupabaseAuthFromUrl } from '../links/linkExchange';
import { buildAuthRedirectUrl, getAuthCallbackRedirectUrl } from '../links/redirectUrls';

type AppleEnding = 'authenticated' | 'cancelled' | AppleAuthErrorCode;

async function signInWithAppleBrowser(client: BackendClient): Promise<AppleEnding> {
  const redirectTo = getPageOrigin() ? getAuthCallbackRedirectUrl() : buildAuthRedirectUrl('/callback');
  const { data, error } = await client.auth.signInWithOAuth({
    provider: 'apple',
    options: { redirectTo, skipBrowserRedirect: true },
  });
  if (error) return mapAppleAuthErrorCode({ rawMessage: error.message });

  const ending = await openBrowserSession(data.url, redirectTo);
  if (ending.type !== 'success') return ending.type === 'cancelled' ? 'cancelled' : 'generic';

  const result = await finishSupabaseAuthFromUrl(ending.url);
  return result.ok
    ? 'authenticated'
    : mapAppleAuthErrorCode({ mode: result.mode, rawMessage: result.message });
}

export async function signInWithApple(client: BackendClient): Promise<AppleEnding> {
  // Apple receives only the hash. So a leaked token can't be used without the nonce itself.
  const nonce = createUuid();
  const identity = await requestAppleIdentity(await sha256Hex(nonce));

  if (identity.type === 'failed') {
    const { code, message: rawMessage } = identity;
    logAuthPhase('apple_sign_in_native_error', { code, message: rawMessage }, 'warn');
    if (!shouldTryAppleBrowserAfterNativeFailure({ code, rawMessage }))
      return mapAppleAuthErrorCode({ rawMessage });
  }
  if (identity.type === 'cancelled') return 'cancelled';
  if (identity.type !== 'success') return signInWithAppleBrowser(client);
  if (!identity.identityToken) return 'missing_token';

  const token = identity.identityToken;
  const { error } = await client.auth.signInWithIdToken({ provider: 'apple', token, nonce });
  if (error) return mapAppleAuthErrorCode({ rawMessage: error.message });

  // Apple sends the name only once, and never in the token. If it gets lost, the member must type it.
  const name = formatAppleDisplayName(identity.name);
  if (name) await requestAuth('saveAppleName', client.auth.updateUser({ data: { full_name: name } }));
  return 'authenticated';
}
