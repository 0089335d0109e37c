import { createHash } from 'node:crypto';

import { createRemoteJWKSet, jwtVerify } from 'jose';
import { z } from 'zod';

import { Refusal } from '../gateway/refusal';
import { inTransaction } from '../postgres/connections';
import type { AuthContext, IdentityProvider } from './authContext';
import { parseEmail } from './credentials';
import { addIdentity, confirmContact, createUser, findUser } from './users';

export const identityGrantShape = z.object({
  provider: z.enum(['apple', 'google']),
  id_token: z.string(),
  nonce: z.string().optional(),
});

type IdentityGrant = z.infer<typeof identityGrantShape>;

const claimsShape = z.object({
  sub: z.string().min(1),
  email: z.string().optional(),
  // Apple sends it as text.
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
  if (claims.nonce !== nonce) throw new Refusal(400, 'bad_jwt', 'Nonces mismatch');
  return claims;
}

/** The member whom a provider vouches for, who is created or linked at the first sign-in. */
export async function resolveIdentityToken(auth: AuthContext, grant: IdentityGrant): Promise<string> {
  const provider = auth.settings.identityProviders[grant.provider];
  if (!provider) throw providerDisabled();
  const { nonce, ...claims } = await verifyIdentityToken(provider, grant);
  const data = { ...claims, full_name: claims.name, avatar_url: claims.picture };
  const identity = { provider: grant.provider, subject: claims.sub, data };
  // An address that the provider has not checked must not open someone else's account.
  const email = claims.email && claims.email_verified ? parseEmail(claims.email) : undefined;

  return inTransaction(auth.pool, async (sql) => {
    const [known] = await sql<{ user_id: string }>(
      'select user_id from auth.identities where provider = $1 and provider_id = $2',
      [identity.provider, identity.subject],
    );
    if (known) return known.user_id;

    const owner = email ? await findUser(sql, { channel: 'email', address: email }) : undefined;
    if (!owner)
      return (await createUser(sql, { email, identity, emailConfirmed: !!email, userMetadata: data })).id;

    await addIdentity(sql, owner.id, identity);
    await confirmContact(sql, owner.id, 'email');
    return owner.id;
  });
}
