import { Hono, type Context } from 'hono';
import { z } from 'zod';

import { isKeyOf } from '@/core/values/read';

import { readBody, Refusal } from '../gateway/refusal';
import type { AuthContext } from './authContext';
import { contactShape, parseContact } from './credentials';
import { identityGrantShape, resolveIdentityToken } from './identityTokens';
import { redeemAuthCode } from './pkce';
import { openSession, refreshSession } from './sessions';
import { findUser, hasPassword } from './users';

const GRANTS = {
  async password(auth: AuthContext, c: Context) {
    const body = await readBody(c, contactShape.extend({ password: z.string() }));
    const contact = parseContact(body);
    const user = await findUser(auth.sql, contact);
    if (!user || !(await hasPassword(auth.sql, user.id, body.password))) {
      throw new Refusal(400, 'invalid_credentials', 'Invalid login credentials');
    }
    if (!user[`${contact.channel}_confirmed_at`]) {
      const label = contact.channel === 'email' ? 'Email' : 'Phone';
      throw new Refusal(400, `${contact.channel}_not_confirmed`, `${label} not confirmed`);
    }
    return openSession(auth, user.id, 'password');
  },

  async refresh_token(auth: AuthContext, c: Context) {
    const { renewals } = auth.outages;
    if (renewals) throw new Refusal(renewals, 'over_request_rate_limit', 'Request rate limit reached');
    const body = await readBody(c, z.object({ refresh_token: z.string() }));
    return refreshSession(auth, body.refresh_token);
  },

  async pkce(auth: AuthContext, c: Context) {
    const body = await readBody(c, z.object({ auth_code: z.string(), code_verifier: z.string() }));
    const { userId, method } = await redeemAuthCode(auth, body.auth_code, body.code_verifier);
    return openSession(auth, userId, method);
  },

  async id_token(auth: AuthContext, c: Context) {
    const userId = await resolveIdentityToken(auth, await readBody(c, identityGrantShape));
    return openSession(auth, userId, 'oauth');
  },
};

export function createTokenRoutes(auth: AuthContext) {
  return new Hono().post('/token', async (c) => {
    const grant = c.req.query('grant_type');
    if (!isKeyOf(GRANTS, grant)) throw new Refusal(400, 'validation_failed', 'unsupported_grant_type');
    return c.json(await GRANTS[grant](auth, c));
  });
}
