import { Hono } from 'hono';
import { bodyLimit } from 'hono/body-limit';
import { cors } from 'hono/cors';

import { asRefusal } from './refusal';

const MAX_BODY_BYTES = 50 * 1024 * 1024;

/** Pages from any origin may call `services`, but not `dev`. */
export function createGateway(services: Record<string, Hono>, dev: Hono): Hono {
  const gateway = new Hono();
  gateway.route('/dev', dev);

  const allowAnyOrigin = cors({ exposeHeaders: ['Content-Range', 'Content-Length', 'Date'], maxAge: 3600 });
  const limitBody = bodyLimit({
    maxSize: MAX_BODY_BYTES,
    onError: (c) =>
      c.json({ statusCode: '413', message: 'The object exceeded the maximum allowed size' }, 413),
  });
  for (const [path, service] of Object.entries(services)) {
    gateway.use(`${path}/*`, allowAnyOrigin, limitBody).route(path, service);
  }

  return gateway
    .get('/', (c) => c.redirect('/dev/inbox'))
    .notFound((c) =>
      c.json({ message: `The local backend does not offer ${c.req.method} ${c.req.path}` }, 404),
    )
    .onError((error, c) => {
      const { status, code, message } = asRefusal(error);
      return c.json({ code, message }, status);
    });
}
