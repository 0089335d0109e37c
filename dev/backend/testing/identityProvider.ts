import { createSign, generateKeyPairSync, randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import { openHttpServer } from '../gateway/httpServer';

const ISSUER = 'https://issuer.test';
const CLIENT_ID = 'our-app';

export const newSigningKeys = () => generateKeyPairSync('rsa', { modulusLength: 2048 });

/** Call this before setting up the backend, because the backend's settings need the address of this server. */
export function setUpIdentityProvider() {
  const keys = newSigningKeys();
  let server: Awaited<ReturnType<typeof openHttpServer>>;

  beforeAll(async () => {
    server = await openHttpServer(0);
    server.serve(new Hono().get('/', (c) => c.json({ keys: [keys.publicKey.export({ format: 'jwk' })] })));
  });
  afterAll(() => server.stop());

  return {
    settings: () => ({ issuers: [ISSUER], clientIds: [CLIENT_ID], keysUrl: server.url }),

    issueToken(claims: object, { privateKey } = keys): string {
      const payload = {
        iss: ISSUER,
        aud: CLIENT_ID,
        sub: randomUUID(),
        exp: Date.now() / 1000 + 60,
        ...claims,
      };
      const signed = [{ alg: 'RS256' }, payload]
        .map((part) => Buffer.from(JSON.stringify(part)).toString('base64url'))
        .join('.');
      return `${signed}.${createSign('RSA-SHA256').update(signed).sign(privateKey, 'base64url')}`;
    },
  };
}
