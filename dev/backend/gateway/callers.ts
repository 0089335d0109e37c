import type { Context } from 'hono';
import { errors, jwtVerify, SignJWT, type JWTPayload } from 'jose';
import { z } from 'zod';

import { isSameSecret, type Keys } from './keys';
import { Refusal } from './refusal';
import type { Services } from './services';

const memberShape = z.looseObject({
  role: z.literal('authenticated'),
  sub: z.guid(),
  session_id: z.guid(),
  exp: z.number(),
});

type MemberClaims = z.infer<typeof memberShape>;
export type Claims = MemberClaims | { role: 'anon' | 'service_role' };

export function signToken(secret: string, claims: JWTPayload): Promise<string> {
  return new SignJWT(claims).setProtectedHeader({ alg: 'HS256', typ: 'JWT' }).sign(Buffer.from(secret));
}

export async function verifyToken<T>(secret: string, token: string, shape: z.ZodType<T>): Promise<T> {
  try {
    const { payload } = await jwtVerify(token, Buffer.from(secret), { algorithms: ['HS256'] });
    return shape.parse(payload);
  } catch (error) {
    throw new Refusal(401, 'bad_jwt', error instanceof errors.JWTExpired ? 'JWT expired' : 'Invalid JWT');
  }
}

export function claimsOfKey(keys: Keys, key: string): Claims | undefined {
  if (key === keys.publishableKey) return { role: 'anon' };
  return isSameSecret(key, keys.secretKey) ? { role: 'service_role' } : undefined;
}

export async function identify({ keys, sql }: Services, credential: string): Promise<Claims> {
  const keyHolder = claimsOfKey(keys, credential);
  if (keyHolder) return keyHolder;

  const claims = await verifyToken(keys.signingSecret, credential, memberShape);
  const [session] = await sql('select from auth.sessions where id = $1 and user_id = $2', [
    claims.session_id,
    claims.sub,
  ]);
  if (!session) {
    throw new Refusal(401, 'session_not_found', 'Session from session_id claim in JWT does not exist');
  }
  return claims;
}

export function requireApiKey(keys: Keys, key: string | undefined): void {
  if (!key) throw new Refusal(401, 'no_api_key', 'No API key found in request');
  if (!claimsOfKey(keys, key)) throw new Refusal(401, 'invalid_api_key', 'Invalid API key');
}

export async function identifyCaller(services: Services, c: Context): Promise<Claims> {
  const credential = c.req.header('authorization')?.replace(/^bearer /i, '') ?? c.req.header('apikey');
  if (!credential) throw new Refusal(401, 'no_authorization', 'Missing authorization header');
  return identify(services, credential);
}

export async function requireServiceRole(services: Services, c: Context): Promise<void> {
  const { role } = await identifyCaller(services, c);
  if (role !== 'service_role') throw new Refusal(403, 'not_admin', 'User not allowed');
}
