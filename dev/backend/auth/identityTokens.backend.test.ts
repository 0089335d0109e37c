import { createSign, generateKeyPairSync, randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import { openHttpServer } from '../gateway/httpServer';
import { setUpTestBackend } from '../testing/testBackend';

const ISSUER = 'https://issuer.test';
const newKeys = () => generateKeyPairSync('rsa', { modulusLength: 2048 });
const providerKeys = newKeys();
let provider: Awaited<ReturnType<typeof openHttpServer>>;

beforeAll(async () => {
  provider = await openHttpServer(0);
  provider.serve(
    new Hono().get('/', (c) => c.json({ keys: [providerKeys.publicKey.export({ format: 'jwk' })] })),
  );
});
afterAll(() => provider.stop());

const backend = setUpTestBackend(() => ({
  identityProviders: { google: { issuers: [ISSUER], clientIds: ['our-app'], keysUrl: provider.url } },
}));

function signInWith(claims: object, { privateKey } = providerKeys) {
  const payload = { iss: ISSUER, aud: 'our-app', sub: randomUUID(), exp: Date.now() / 1000 + 60, ...claims };
  const signed = [{ alg: 'RS256' }, payload]
    .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
    .join('.');
  const token = `${signed}.${createSign('RSA-SHA256').update(signed).sign(privateKey, 'base64url')}`;
  return backend.guest().auth.signInWithIdToken({ provider: 'google', token });
}

test('the first sign-in creates an account, and later ones find it', async () => {
  const claims = { sub: 'google-1', email: 'new@example.com', email_verified: true, name: 'Noor' };

  const { user } = (await signInWith(claims)).data;

  expect(user).toMatchObject({ app_metadata: { provider: 'google' }, user_metadata: { full_name: 'Noor' } });
  expect((await signInWith(claims)).data.user?.id).toBe(user?.id);
});

test('only an address that the provider has checked joins an existing account', async () => {
  const { id, email } = await backend.createMember();

  expect((await signInWith({ email, email_verified: false })).data.user).toMatchObject({ email: '' });
  expect((await signInWith({ email, email_verified: true })).data.user).toMatchObject({
    id,
    app_metadata: { providers: ['email', 'google'] },
  });
});

test.each([
  ['for another app', { aud: 'their-app' }, providerKeys],
  ['of another issuer', { iss: 'https://elsewhere.test' }, providerKeys],
  ['that has expired', { exp: 1 }, providerKeys],
  ['bound to a nonce that was not shown', { nonce: 'abc' }, providerKeys],
  ['with a forged signature', {}, newKeys()],
])('a token %s is refused', async (_case, claims, keys) => {
  expect((await signInWith(claims, keys)).error?.code).toBe('bad_jwt');
});
