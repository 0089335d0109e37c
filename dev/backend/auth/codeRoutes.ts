import { randomUUID } from 'node:crypto';

import { Hono } from 'hono';
import { z } from 'zod';

import { asRefusal, parseInput, readBody, Refusal } from '../gateway/refusal';
import { inTransaction } from '../postgres/connections';
import type { AuthContext } from './authContext';
import { checkPasswordStrength, contactShape, parseContact, parseEmail, type Contact } from './credentials';
import { redeemCode, redeemLink, sendCode, type Purpose, type RedeemedCode } from './oneTimeCodes';
import { challengeShape, issueAuthCode, readChallenge } from './pkce';
import { allowedRedirect, withError, withFragment, withQuery } from './redirects';
import { openSession, type SignInMethod } from './sessions';
import { confirmContact, confirmEmailChange, createUser, findUser, setPassword } from './users';

const purposeShape = z
  .enum(['email', 'signup', 'magiclink', 'recovery', 'email_change', 'reauthentication', 'sms'])
  .transform((type): Purpose => (type === 'email' || type === 'signup' ? 'magiclink' : type));

const sendShape = contactShape.extend(challengeShape.shape).extend({
  create_user: z.boolean().default(true),
  data: z.record(z.string(), z.unknown()).optional(),
});

const signUpShape = contactShape.extend(challengeShape.shape).extend({
  password: z.string(),
  data: z.record(z.string(), z.unknown()).optional(),
});

const verifyShape = contactShape.extend({
  type: purposeShape,
  token: z.string().default(''),
  token_hash: z.string().optional(),
});

const HALF_CONFIRMED = 'Confirmation link accepted. Please proceed to confirm link sent to the other email';

/** Entering the code also confirms the email address or phone number of a new account. */
async function sendSignInCode(
  auth: AuthContext,
  userId: string,
  to: Contact,
  request: { redirectTo?: string; codeChallenge?: string },
): Promise<void> {
  await sendCode(auth, { userId, purpose: to.channel === 'email' ? 'magiclink' : 'sms', to, ...request });
  await auth.sql(
    'update auth.users set confirmation_sent_at = now() where id = $1 and confirmed_at is null',
    [userId],
  );
}

/** Returns undefined for the first of the two codes that a change of the email address needs. */
async function applyCode(
  auth: AuthContext,
  purpose: Purpose,
  { user_id }: RedeemedCode,
): Promise<SignInMethod | undefined> {
  if (purpose === 'email_change') return (await confirmEmailChange(auth.sql, user_id)) ? purpose : undefined;
  await confirmContact(auth.sql, user_id, purpose === 'sms' ? 'phone' : 'email');
  return purpose === 'recovery' ? purpose : 'otp';
}

async function followLink(auth: AuthContext, query: unknown, target: URL): Promise<URL> {
  const { type, token } = parseInput(z.object({ type: purposeShape, token: z.string() }), query);
  const redeemed = await redeemLink(auth, type, token);
  const method = await applyCode(auth, type, redeemed);
  if (!method) {
    const notice = withFragment(target, { message: HALF_CONFIRMED });
    return redeemed.code_challenge ? withQuery(notice, { message: HALF_CONFIRMED }) : notice;
  }
  if (redeemed.code_challenge) {
    return withQuery(target, {
      code: await issueAuthCode(auth, redeemed.user_id, method, redeemed.code_challenge),
    });
  }
  const { user, expires_at, expires_in, ...tokens } = await openSession(auth, redeemed.user_id, method);
  return withFragment(target, {
    ...tokens,
    expires_at: String(expires_at),
    expires_in: String(expires_in),
    type,
  });
}

/** Supabase's default emails link to this route, so it needs no API key, and every result is a redirect. */
export function createLinkRoutes(auth: AuthContext) {
  return new Hono().get('/verify', async (c) => {
    const target = allowedRedirect(auth, c.req.query('redirect_to'));
    const destination = await followLink(auth, c.req.query(), target).catch((error: unknown) => {
      const { code, message } = asRefusal(error);
      return withError(target, code, message);
    });
    return c.redirect(destination.href, 303);
  });
}

export function createCodeRoutes(auth: AuthContext) {
  return new Hono()
    .post('/otp', async (c) => {
      const body = await readBody(c, sendShape);
      const to = parseContact(body);
      const user = await inTransaction(auth.pool, async (sql) => {
        const known = await findUser(sql, to);
        if (known) return known;
        if (!body.create_user) throw new Refusal(422, 'otp_disabled', 'Signups not allowed for otp');
        return createUser(sql, { [to.channel]: to.address, userMetadata: body.data });
      });
      await sendSignInCode(auth, user.id, to, {
        redirectTo: c.req.query('redirect_to'),
        codeChallenge: readChallenge(body),
      });
      return c.json({});
    })
    .post('/signup', async (c) => {
      const body = await readBody(c, signUpShape);
      const to = parseContact(body);
      checkPasswordStrength(body.password);
      const user = await inTransaction(auth.pool, async (sql) => {
        // As on a hosted project, an unconfirmed account keeps the password of the first request.
        const known = await findUser(sql, to);
        if (known) return known;
        const created = await createUser(sql, { [to.channel]: to.address, userMetadata: body.data });
        await setPassword(sql, created.id, body.password);
        return created;
      });
      if (user[`${to.channel}_confirmed_at`]) {
        // Don't tell strangers that the address has an account.
        return c.json({
          id: randomUUID(),
          [to.channel]: to.address,
          user_metadata: body.data,
          identities: [],
        });
      }
      await sendSignInCode(auth, user.id, to, {
        redirectTo: c.req.query('redirect_to'),
        codeChallenge: readChallenge(body),
      });
      return c.json(user);
    })
    .post('/recover', async (c) => {
      const body = await readBody(c, challengeShape.extend({ email: z.string() }));
      const to = { channel: 'email', address: parseEmail(body.email) } as const;
      const user = await findUser(auth.sql, to);
      if (user) {
        await sendCode(auth, {
          userId: user.id,
          purpose: 'recovery',
          to,
          redirectTo: c.req.query('redirect_to'),
          codeChallenge: readChallenge(body),
        });
      }
      return c.json({});
    })
    .post('/verify', async (c) => {
      const body = await readBody(c, verifyShape);
      const redeemed = body.token_hash
        ? await redeemLink(auth, body.type, body.token_hash)
        : await redeemCode(auth, body.type, parseContact(body), body.token);
      const method = await applyCode(auth, body.type, redeemed);
      if (!method) return c.json({ msg: HALF_CONFIRMED, code: '200' });
      return c.json(await openSession(auth, redeemed.user_id, method));
    });
}
