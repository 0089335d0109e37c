import type { Context, Next } from 'hono';

import { Refusal } from './refusal';

const LOOPBACK_NAMES = ['127.0.0.1', 'localhost'];

/**
 * For pages that show sign-in codes or can approve content. Any other host name may be a website whose DNS points to
 * this machine.
 */
export async function requireLoopbackName(c: Context, next: Next) {
  if (!LOOPBACK_NAMES.includes(new URL(c.req.url).hostname)) {
    throw new Refusal(403, 'forbidden', 'These pages open only on this machine');
  }
  await next();
}
