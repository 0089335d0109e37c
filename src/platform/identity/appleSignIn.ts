import { Platform } from 'react-native';

import { showSystemSheet } from '../app/systemSheets';

export type AppleName = Partial<
  Record<'givenName' | 'middleName' | 'familyName' | 'nickname', string | null>
>;

export type AppleIdentity =
  | { type: 'success'; identityToken: string | null; name: AppleName | null }
  | { type: 'cancelled' | 'unavailable' }
  | { type: 'failed'; code?: string; message?: string };

/** Apple copies `hashedNonce` into the token, and the backend checks it there. */
export async function requestAppleIdentity(hashedNonce: string): Promise<AppleIdentity> {
  if (Platform.OS !== 'ios') return { type: 'unavailable' };

  const { AppleAuthenticationScope, isAvailableAsync, signInAsync } =
    await import('expo-apple-authentication');
  if (!(await isAvailableAsync())) return { type: 'unavailable' };

  try {
    const { identityToken, fullName } = await showSystemSheet(() =>
      signInAsync({
        requestedScopes: [AppleAuthenticationScope.FULL_NAME, AppleAuthenticationScope.EMAIL],
        nonce: hashedNonce,
      }),
    );
    return { type: 'success', identityToken, name: fullName };
  } catch (error) {
    if (!(error instanceof Error)) return { type: 'failed' };
    const code = 'code' in error ? String(error.code) : undefined;
    return code === 'ERR_REQUEST_CANCELED'
      ? { type: 'cancelled' }
      : { type: 'failed', code, message: error.message };
  }
}
