import { Hono } from 'hono';
import { z } from 'zod';

import { parseInput, readBody, Refusal } from '../gateway/refusal';
import { requireMember, type AuthContext } from './authContext';
import { checkPasswordStrength, parseEmail } from './credentials';
import { sendCode } from './oneTimeCodes';
import { challengeShape, readChallenge } from './pkce';
import { endSessions } from './sessions';
import {
  alreadyRegistered,
  findUser,
  getUser,
  hasPassword,
  mergeMetadata,
  setPassword,
  type User,
} from './users';

const updateShape = challengeShape.extend({
  email: z.string().optional(),
  password: z.string().optional(),
  data: z.record(z.string(), z.unknown()).optional(),
});

const scopeShape = z.enum(['local', 'others', 'global']).default('global');

async function checkNewPassword(auth: AuthContext, user: User, sessionId: string, password: string) {
  checkPasswordStrength(password);
  const [recent] = await auth.sql(
    `select from auth.sessions where id = $1 and created_at > now() - interval '1 day'`,
    [sessionId],
  );
  if (!recent) throw new Refusal(400, 'reauthentication_needed', 'Password update requires reauthentication');
  if (await hasPassword(auth.sql, user.id, password)) {
    throw new Refusal(422, 'same_password', 'New password should be different from the old password.');
  }
}

/**
 * The user must confirm the change from the new address, and also from the current address if the account has one. The
 * current address gets its email first. If that email is refused, because another was sent too recently, the new
 * address gets no email either.
 */
async function requestEmailChange(
  auth: AuthContext,
  user: User,
  email: string,
  mail: { redirectTo?: string; codeChallenge?: string },
): Promise<void> {
  if (await findUser(auth.sql, { channel: 'email', address: email })) throw alreadyRegistered();
  const addresses = user.email ? [user.email, email] : [email];
  for (const address of addresses) {
    const to = { channel: 'email', address } as const;
    await sendCode(auth, { userId: user.id, purpose: 'email_change', to, newEmail: email, ...mail });
  }
  await auth.sql(
    `with earlier as (
       delete from auth.one_time_codes where user_id = $1 and purpose = 'email_change' and sent_to <> all ($3)
     )
     update auth.users set email_change = $2 where id = $1`,
    [user.id, email, addresses],
  );
}

export function createMemberRoutes(auth: AuthContext) {
  const { sql } = auth;

  return new Hono()
    .get('/user', async (c) => c.json(await getUser(sql, (await requireMember(auth, c)).userId)))
    .put('/user', async (c) => {
      const member = await requireMember(auth, c);
      const body = await readBody(c, updateShape);
      const user = await getUser(sql, member.userId);
      const email = body.email === undefined ? user.email : parseEmail(body.email);
      if (body.password !== undefined) await checkNewPassword(auth, user, member.sessionId, body.password);

      if (email !== user.email) {
        await requestEmailChange(auth, user, email, {
          redirectTo: c.req.query('redirect_to'),
          codeChallenge: readChallenge(body),
        });
      }
      if (body.password !== undefined) {
        await setPassword(sql, user.id, body.password);
        await endSessions(auth, member, 'others');
      }
      if (body.data) await mergeMetadata(sql, user.id, body.data);
      return c.json(await getUser(sql, user.id));
    })
    .post('/logout', async (c) => {
      await endSessions(auth, await requireMember(auth, c), parseInput(scopeShape, c.req.query('scope')));
      return c.body(null, 204);
    });
}
