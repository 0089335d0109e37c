import { randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import type { Inbox } from './inbox';

type PushMessage = { to: string; title: string; body: string; data?: { deep_link?: string | null } };

/** A token with this text belongs to a device on which the app was deleted. */
const GONE = 'gone';
/** A token with this text belongs to another developer's app. A request that contains such a token is refused. */
const FOREIGN = 'foreign';
const GONE_RECEIPT = { status: 'error', details: { error: 'DeviceNotRegistered' } };

/** Replaces the service that sends pushes to phones. */
export function createPushService(inbox: Inbox) {
  return new Hono()
    .post('/send', async (c) => {
      const messages: PushMessage[] = await c.req.json();
      if (messages.some(({ to }) => to.includes(FOREIGN)))
        return c.json({ errors: [{ code: 'PUSH_TOO_MANY_EXPERIENCE_IDS' }] }, 400);
      const receipts = messages.map(({ to, title, body, data }) => {
        if (to.includes(GONE)) return GONE_RECEIPT;
        inbox.deliver({ to, subject: title, code: body, link: data?.deep_link ?? undefined });
        return { status: 'ok', id: randomUUID() };
      });
      return c.json({ data: receipts });
    })
    .post('/getReceipts', async (c) => {
      const { ids }: { ids: string[] } = await c.req.json();
      return c.json({ data: Object.fromEntries(ids.map((id) => [id, { status: 'ok' }])) });
    });
}
