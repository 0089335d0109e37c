import { createHash } from 'node:crypto';

import { createRemoteJWKSet, jwtVerify } from 'jose';
import { z } from 'zod';

import { Refusal } from '../gateway/refusal';
import { inTransaction } from '../postgres/connections';
import type { AuthContext, IdentityProvider } from './authContext';
import { parseEmail } from './credentials';
import { addIdentity, confirmContact, createUser, findUser, getUser } from './users';

export const identityGrantShape = z.object({
  provider: z.enum(['apple', 'google']),
  id_token: z.string(),
  nonce: z.string().optional(),
});

type IdentityGrant = z.infer<typeof identityGrantShape>;

const claimsShape = z.object({
  sub: z.string().min(1),
  email: z.string().optional(),
  // Apple may send this as text.
  email_verified: z.union([z.boolean(), z.stringbool()]).optional(),
  name: z.string().optional(),
  picture: z.string().optional(),
  nonce: z.string().optional(),
});

export function providerDisabled(): Refusal {
  return new Refusal(400, 'provider_disabled', 'Unsupported provider: provider is not enabled');
}

async function verifyIdentityToken(provider: IdentityProvider, grant: IdentityGrant) {
  const claims = await jwtVerify(grant.id_token, createRemoteJWKSet(new URL(provider.keysUrl)), {
    issuer: provider.issuers,
    audience: provider.clientIds,
    algorithms: ['RS256'],
    requiredClaims: ['exp'],
  })
    .then(({ payload }) => claimsShape.parse(payload))
    .catch(() => {
      throw new Refusal(400, 'bad_jwt', 'Bad ID token');
    });

  const nonce = grant.nonce ? createHash('sha256').update(grant.nonce).digest('hex') : undefined;
  if (!provider.skipsNonceCheck && claims.nonce !== nonce)
    throw new Refusal(400, 'bad_jwt', 'Nonces mismatch');
  return claims;
}

export async function resolveIdentityToken(auth: AuthContext, grant: IdentityGrant): Promise<string> {
  const provider = auth.settings.identityProviders[grant.provider];
  if (!provider) throw providerDisabled();
  const { nonce, ...claims } = await verifyIdentityToken(provider, grant);
  const data = { ...claims, full_name: claims.name, avatar_url: claims.picture };
  const identity = { provider: grant.provider, subject: claims.sub, data };
  const email = claims.email ? parseEmail(claims.email) : undefined;
  const isChecked = !!claims.email_verified;

  const userId = await inTransaction(auth.pool, async (sql) => {
    const [known] = await sql<{ user_id: string }>(
      'select user_id from auth.identities where provider = $1 and provider_id = $2',
      [identity.provider, identity.subject],
    );
    if (known) return known.user_id;

    const owner = email ? await findUser(sql, { channel: 'email', address: email }) : undefined;
    if (owner && isChecked) {
      await addIdentity(sql, owner.id, identity);
      await confirmContact(sql, owner.id, 'email', data);
      return owner.id;
    }
    const created = await createUser(sql, {
      // An address that the provider hasn't verified must not open somebody else's account.
      email: owner ? undefined : email,
      identity,
      emailConfirmed: !!email && isChecked,
      userMetadata: data,
    });
    return created.id;
  });

  // As on a hosted project, the account is kept, but this identity can't open it until the email address is confirmed.
  if (email && !(await getUser(auth.sql, userId)).email_confirmed_at) {
    throw new Refusal(
      422,
      'provider_email_needs_verification',
      `Unverified email with ${grant.provider}. Verify the email with ${grant.provider} in order to sign in`,
    );
  }
  return userId;
}
