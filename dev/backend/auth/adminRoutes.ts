import { Hono, type Context } from 'hono';
import { z } from 'zod';

import { requireServiceRole } from '../gateway/callers';
import { parseInput, readBody } from '../gateway/refusal';
import { inTransaction } from '../postgres/connections';
import type { AuthContext } from './authContext';
import { contactShape, parseEmail, parsePhone } from './credentials';
import { createUser, getUser, mergeMetadata, setPassword } from './users';

const metadataShape = z.record(z.string(), z.unknown()).optional();

const updateShape = z.strictObject({
  password: z.string().optional(),
  user_metadata: metadataShape,
  app_metadata: metadataShape,
});

const createShape = updateShape
  .extend(contactShape.shape)
  .extend({
    id: z.guid().optional(),
    email_confirm: z.boolean().optional(),
    phone_confirm: z.boolean().optional(),
  })
  .refine((user) => user.email ?? user.phone, 'Cannot create a user without either an email or phone');

const userIdOf = (c: Context) => parseInput(z.guid(), c.req.param('id'));

export function createAdminRoutes(auth: AuthContext) {
  return new Hono()
    .use(async (c, next) => {
      await requireServiceRole(auth, c);
      await next();
    })
    .post('/users', async (c) => {
      const body = await readBody(c, createShape);
      const created = await inTransaction(auth.pool, async (sql) => {
        const user = await createUser(sql, {
          id: body.id,
          email: body.email === undefined ? undefined : parseEmail(body.email),
          phone: body.phone === undefined ? undefined : parsePhone(body.phone),
          emailConfirmed: body.email_confirm,
          phoneConfirmed: body.phone_confirm,
          userMetadata: body.user_metadata,
          appMetadata: body.app_metadata,
        });
        if (body.password !== undefined) await setPassword(sql, user.id, body.password);
        return user;
      });
      return c.json(created);
    })
    .get('/users/:id', async (c) => c.json(await getUser(auth.sql, userIdOf(c))))
    .put('/users/:id', async (c) => {
      const id = userIdOf(c);
      const body = await readBody(c, updateShape);
      if (body.password !== undefined) await setPassword(auth.sql, id, body.password);
      await mergeMetadata(auth.sql, id, body.user_metadata, body.app_metadata);
      return c.json(await getUser(auth.sql, id));
    })
    .delete('/users/:id', async (c) => {
      const user = await getUser(auth.sql, userIdOf(c));
      await auth.sql('delete from auth.users where id = $1', [user.id]);
      return c.json(user);
    });
}
