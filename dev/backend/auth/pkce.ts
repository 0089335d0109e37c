import { createHash, randomUUID } from 'node:crypto';

import { z } from 'zod';

import { isSameSecret, keyedDigest } from '../gateway/keys';
import { Refusal } from '../gateway/refusal';
import type { AuthContext } from './authContext';
import type { SignInMethod } from './sessions';

export const challengeShape = z.object({
  code_challenge: z.string().min(43).max(128).nullish(),
  code_challenge_method: z.enum(['s256', 'S256', 'plain']).nullish(),
});

const sha256 = (text: string) => createHash('sha256').update(text).digest('base64url');

/** A client without Web Crypto sends the verifier unhashed. */
export function readChallenge(request: z.infer<typeof challengeShape>): string | undefined {
  if (!request.code_challenge) return undefined;
  return request.code_challenge_method === 'plain' ? sha256(request.code_challenge) : request.code_challenge;
}

export async function issueAuthCode(
  auth: AuthContext,
  userId: string,
  method: SignInMethod,
  challenge: string,
) {
  const code = randomUUID();
  await auth.sql(
    `insert into auth.flow_state (code_digest, user_id, code_challenge, authentication_method, expires_at)
     values ($1, $2, $3, $4, now() + interval '5 minutes')`,
    [keyedDigest(auth.keys, 'flow', code), userId, challenge, method],
  );
  return code;
}

export async function redeemAuthCode(auth: AuthContext, code: string, verifier: string) {
  const digest = keyedDigest(auth.keys, 'flow', code);
  const notFound = new Refusal(404, 'flow_state_not_found', 'invalid flow state, no valid flow state found');
  const [flow] = await auth.sql<{
    userId: string;
    method: SignInMethod;
    challenge: string;
    expired: boolean;
  }>(
    `select user_id as "userId", authentication_method as method, code_challenge as challenge,
       expires_at <= now() as expired
     from auth.flow_state where code_digest = $1`,
    [digest],
  );
  if (!flow) throw notFound;
  if (flow.expired)
    throw new Refusal(422, 'flow_state_expired', 'invalid flow state, flow state has expired');
  if (!isSameSecret(sha256(verifier), flow.challenge)) {
    throw new Refusal(
      400,
      'bad_code_verifier',
      'code challenge does not match previously saved code verifier',
    );
  }

  const claimed = await auth.sql('delete from auth.flow_state where code_digest = $1 returning user_id', [
    digest,
  ]);
  if (claimed.length === 0) throw notFound;
  return flow;
}
