import type { Context } from 'hono';

import { identifyCaller } from '../gateway/callers';
import { Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';

export type IdentityProvider = {
  issuers: string[];
  clientIds: string[];
  keysUrl: string;
  /** Like `skip_nonce_check` in supabase/config.toml. */
  skipsNonceCheck?: boolean;
};

export type AuthSettings = {
  /** The origins to which links may lead, in addition to the app's own scheme. The first is the default. */
  appOrigins: string[];
  accessTokenSeconds: number;
  resendSeconds: number;
  identityProviders: Partial<Record<'apple' | 'google', IdentityProvider>>;
};

/** The auth service's `sql` runs with a role that may use only the schema `auth`, as on a hosted project. */
export type AuthContext = Services & { settings: AuthSettings };

export async function requireMember(auth: AuthContext, c: Context) {
  const claims = await identifyCaller(auth, c);
  if (claims.role !== 'authenticated') throw new Refusal(403, 'bad_jwt', 'invalid claim: missing sub claim');
  return { userId: claims.sub, sessionId: claims.session_id };
}
