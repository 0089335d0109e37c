import { newSigningKeys, setUpIdentityProvider } from '../testing/identityProvider';
import { setUpTestBackend } from '../testing/testBackend';

const provider = setUpIdentityProvider();
const backend = setUpTestBackend(() => ({ identityProviders: { google: provider.settings() } }));

function signInWith(...token: Parameters<typeof provider.issueToken>) {
  return backend.guest().auth.signInWithIdToken({ provider: 'google', token: provider.issueToken(...token) });
}

test('the first sign-in creates an account, and later sign-ins find it', async () => {
  const claims = { sub: 'google-1', email: 'new@example.com', email_verified: true, name: 'Noor' };

  const { user } = (await signInWith(claims)).data;

  expect(user).toMatchObject({ app_metadata: { provider: 'google' }, user_metadata: { full_name: 'Noor' } });
  expect((await signInWith(claims)).data.user?.id).toBe(user?.id);
});

test('an identity is added to an existing account only if the provider has verified the address', async () => {
  const { id, email } = await backend.createMember();

  const unchecked = await signInWith({ email, email_verified: false });
  expect(unchecked.error?.code).toBe('provider_email_needs_verification');
  expect((await signInWith({ email, email_verified: true })).data.user).toMatchObject({
    id,
    app_metadata: { providers: ['email', 'google'] },
  });
});

test.each([
  ['for another app', { aud: 'their-app' }, undefined],
  ['of another issuer', { iss: 'https://elsewhere.test' }, undefined],
  ['that has expired', { exp: 1 }, undefined],
  ['bound to a nonce that the request lacks', { nonce: 'abc' }, undefined],
  ['with a forged signature', {}, newSigningKeys()],
])('a token %s is refused', async (_case, claims, keys) => {
  expect((await signInWith(claims, keys)).error?.code).toBe('bad_jwt');
});
