import { Hono } from 'hono';
import { z } from 'zod';

import { parseInput, readBody, Refusal } from '../gateway/refusal';
import { requireMember, type AuthContext } from './authContext';
import { checkPasswordStrength, parseContact, parseEmail, type Contact } from './credentials';
import { redeemCode, sendCode } from './oneTimeCodes';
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
  nonce: z.string().optional(),
  data: z.record(z.string(), z.unknown()).optional(),
});

const scopeShape = z.enum(['local', 'others', 'global']).default('global');

function contactOf({ email, phone }: User): Contact {
  return parseContact(email || !phone ? { email } : { phone });
}

async function checkNewPassword(auth: AuthContext, user: User, password: string, nonce?: string) {
  checkPasswordStrength(password);
  if (await hasPassword(auth.sql, user.id, password)) {
    throw new Refusal(422, 'same_password', 'New password should be different from the old password.');
  }
  if (nonce !== undefined) await redeemCode(auth, 'reauthentication', contactOf(user), nonce);
}

/** What a signed-in member does with their own account. */
export function createMemberRoutes(auth: AuthContext) {
  const { sql } = auth;

  return new Hono()
    .get('/user', async (c) => c.json(await getUser(sql, (await requireMember(auth, c)).userId)))
    .put('/user', async (c) => {
      const member = await requireMember(auth, c);
      const body = await readBody(c, updateShape);
      const user = await getUser(sql, member.userId);
      const email = body.email === undefined ? user.email : parseEmail(body.email);
      if (body.password !== undefined) await checkNewPassword(auth, user, body.password, body.nonce);

      if (email !== user.email) {
        const to = { channel: 'email', address: email } as const;
        if (await findUser(sql, to)) throw alreadyRegistered();
        await sendCode(auth, {
          userId: user.id,
          purpose: 'email_change',
          to,
          redirectTo: c.req.query('redirect_to'),
          codeChallenge: readChallenge(body),
        });
        await sql('update auth.users set email_change = $2 where id = $1', [user.id, email]);
      }
      if (body.password !== undefined) {
        await setPassword(sql, user.id, body.password);
        await endSessions(auth, member, 'others');
      }
      if (body.data) await mergeMetadata(sql, user.id, body.data);
      return c.json(await getUser(sql, user.id));
    })
    .get('/reauthenticate', async (c) => {
      const user = await getUser(sql, (await requireMember(auth, c)).userId);
      await sendCode(auth, { userId: user.id, purpose: 'reauthentication', to: contactOf(user) });
      return c.json({});
    })
    .post('/logout', async (c) => {
      await endSessions(auth, await requireMember(auth, c), parseInput(scopeShape, c.req.query('scope')));
      return c.body(null, 204);
    });
}
