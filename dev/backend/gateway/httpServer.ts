import { once } from 'node:events';
import { createServer } from 'node:http';

import { getRequestListener } from '@hono/node-server';
import { Hono } from 'hono';

const HOST = '127.0.0.1';

/** The listener hands over a look-alike, which middleware cannot copy when its body has no stated length. */
function toNativeRequest({ url, method, headers, body, signal }: Request): Request {
  const init = { method, headers, body, signal, duplex: 'half' };
  return new Request(url, init);
}

/** Takes the port first, since the services put their own address into links and tokens. */
export async function openHttpServer(port: number) {
  let app = new Hono().all('*', (c) => c.json({ message: 'The backend is starting' }, 503));
  const answer = getRequestListener((request) => app.fetch(toNativeRequest(request)), {
    overrideGlobalObjects: false,
  });
  const server = createServer((request, response) => void answer(request, response)).listen(port, HOST);
  // Clients close their own idle connections. One that was too busy to see the server do it would lose its next write.
  server.keepAliveTimeout = 0;
  await once(server, 'listening').catch((cause: unknown) => {
    throw new Error(`The backend cannot listen on port ${port}. Stop what holds it, or choose another.`, {
      cause,
    });
  });
  const address = server.address();

  return {
    server,
    url: `http://${HOST}:${typeof address === 'object' && address ? address.port : port}`,
    serve(gateway: typeof app) {
      app = gateway;
    },
    async stop() {
      server.close().closeAllConnections();
      await once(server, 'close');
    },
  };
}
