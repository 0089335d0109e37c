import { randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import type { Inbox } from './inbox';

type PushMessage = {
  to: string;
  title: string;
  body: string;
  priority?: string;
  ttl?: number;
  data?: { deep_link?: string | null };
};

/**
 * A token that contains one of these gets this error. If the token also contains "later", its push is accepted first, and
 * only the receipt has the error.
 */
const ERRORS = {
  DeviceNotRegistered: 'The device is not a registered push notification recipient.',
  InvalidCredentials: 'The app has no valid key for this phone’s system.',
  MessageTooBig: 'The push has more than 4096 bytes.',
};
/** A token with this text belongs to another developer's app. One request can't have the tokens of several apps. */
const FOREIGN = 'foreign';
/** A request that contains a token with this text is never answered. */
const SILENT = 'silent';

function findError(token: string) {
  const known = Object.entries(ERRORS).find(([error]) => token.includes(error));
  return known && { status: 'error', message: known[1], details: { error: known[0] } };
}

/** Replaces the service that sends pushes to phones. */
export function createPushService(inbox: Inbox) {
  const failed = new Map<string, ReturnType<typeof findError>>();

  return new Hono()
    .post('/send', async (c) => {
      const messages: PushMessage[] = await c.req.json();
      if (messages.some(({ to }) => to.includes(SILENT))) return new Promise<Response>(() => {});
      const apps = new Set(messages.map(({ to }) => to.includes(FOREIGN)));
      if (apps.size > 1) return c.json({ errors: [{ code: 'PUSH_TOO_MANY_EXPERIENCE_IDS' }] }, 400);
      if (messages.length > 100) return c.json({ errors: [{ code: 'PUSH_TOO_MANY_NOTIFICATIONS' }] }, 400);

      const tickets = messages.map(({ to, title, body, priority, ttl, data }) => {
        const error = findError(to);
        if (error && !to.includes('later')) return error;
        const id = randomUUID();
        if (error) failed.set(id, error);
        else
          inbox.deliver({
            to,
            subject: title,
            code: body,
            link: data?.deep_link ?? undefined,
            priority,
            ttl,
          });
        return { status: 'ok', id };
      });
      return c.json({ data: tickets });
    })
    .post('/getReceipts', async (c) => {
      const { ids }: { ids: string[] } = await c.req.json();
      return c.json({ data: Object.fromEntries(ids.map((id) => [id, failed.get(id) ?? { status: 'ok' }])) });
    });
}
