import { authSettings } from '@config/auth';
import { setUpIdentityProvider } from '@dev/backend/testing/identityProvider';
import { setUpApp } from '@dev/testing/appBackend';

import { getSupabase } from '@/core/backend/client';
import { type AppleIdentity, requestAppleIdentity } from '@/platform/identity/appleSignIn';
import { openBrowserSession } from '@/platform/identity/browserSession';
import { requestGoogleIdentity } from '@/platform/identity/googleSignIn';

import { beginProviderSignIn } from './providerSignIn';

jest.mock('@/platform/identity/appleSignIn');
jest.mock('@/platform/identity/browserSession');
jest.mock('@/platform/identity/googleSignIn');

const provider = setUpIdentityProvider();
const app = setUpApp(() => ({
  identityProviders: { apple: provider.settings(), google: provider.settings() },
}));

const signedInUser = async () => (await getSupabase().auth.getSession()).data.session?.user;

beforeEach(async () => {
  jest.mocked(openBrowserSession).mockReset().mockResolvedValue({ type: 'cancelled' });
  await app.signOut();
});

test("signing in with Apple's sheet stores the member's name, and the same token cannot be used again", async () => {
  let identityToken: string;
  jest.mocked(requestAppleIdentity).mockImplementation(async (nonce) => {
    identityToken ??= provider.issueToken({ nonce });
    return {
      type: 'success',
      identityToken,
      name: { givenName: ' Noor ', middleName: null, familyName: 'Vale' },
    };
  });

  expect(await beginProviderSignIn('apple')).toEqual({ outcome: 'authenticated' });
  expect(await signedInUser()).toMatchObject({ user_metadata: { full_name: 'Noor Vale' } });

  await app.signOut();
  expect(await beginProviderSignIn('apple')).toMatchObject({ outcome: 'error', errorCode: 'generic' });
  expect(await signedInUser()).toBeUndefined();
});

test.each<[AppleIdentity, object, boolean]>([
  [{ type: 'cancelled' }, { outcome: 'cancelled' }, false],
  [{ type: 'success', identityToken: null, name: null }, { errorCode: 'missing_token' }, false],
  [
    { type: 'failed', code: 'ERR_REQUEST_FAILED', message: 'Already in progress' },
    { errorCode: 'busy' },
    false,
  ],
  [{ type: 'failed', code: 'ERR_REQUEST_UNKNOWN' }, { outcome: 'cancelled' }, true],
  [{ type: 'unavailable' }, { outcome: 'cancelled' }, true],
])(
  "if Apple's sheet returns %j, the result is %j (page opened: %s)",
  async (identity, outcome, opensPage) => {
    jest.mocked(requestAppleIdentity).mockResolvedValue(identity);

    expect(await beginProviderSignIn('apple')).toMatchObject(outcome);
    expect(openBrowserSession).toHaveBeenCalledTimes(Number(opensPage));
  },
);

test('sign-in with Google works only where it is configured, one attempt at a time', async () => {
  jest.mocked(requestGoogleIdentity).mockResolvedValue({ type: 'success', idToken: provider.issueToken({}) });
  expect(await beginProviderSignIn('google')).toMatchObject({ errorCode: 'unavailable' });

  jest.replaceProperty(authSettings, 'googleWebClientId', 'our-app');
  expect(await Promise.all([beginProviderSignIn('google'), beginProviderSignIn('google')])).toMatchObject([
    { outcome: 'authenticated' },
    { errorCode: 'busy' },
  ]);
  expect(await signedInUser()).toMatchObject({ app_metadata: { provider: 'google' } });
});
