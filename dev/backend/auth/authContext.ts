import type { Context } from 'hono';

import { identifyCaller } from '../gateway/callers';
import { Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';

export type IdentityProvider = { issuers: string[]; clientIds: string[]; keysUrl: string };

export type AuthSettings = {
  /** Where links may lead, besides the app's own scheme. The first is the fallback. */
  appOrigins: string[];
  accessTokenSeconds: number;
  /** The wait between two codes for one member and purpose. */
  resendSeconds: number;
  identityProviders: Partial<Record<'apple' | 'google', IdentityProvider>>;
};

/** As on a hosted project, auth connects with a role that may touch only its own schema. */
export type AuthContext = Services & { settings: AuthSettings };

export async function requireMember(auth: AuthContext, c: Context) {
  const claims = await identifyCaller(auth, c);
  if (claims.role !== 'authenticated') throw new Refusal(403, 'bad_jwt', 'invalid claim: missing sub claim');
  return { userId: claims.sub, sessionId: claims.session_id };
}
