import { once } from 'node:events';
import { createServer, type IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import { getRequestListener } from '@hono/node-server';
import { Hono } from 'hono';

import { listenLocally } from '@dev/listenLocally';

type SocketHandler = (request: IncomingMessage, connection: Duplex, head: Buffer) => void;

export function refuseSocket(connection: Duplex, status: string) {
  connection.end(`HTTP/1.1 ${status}\r\nConnection: close\r\n\r\n`, () => connection.destroy());
}

/**
 * Converts the listener's own request object to a real `Request`. Middleware can't copy the listener's object if its
 * body has no stated length.
 */
function toNativeRequest({ url, method, headers, body, signal }: Request): Request {
  const init = { method, headers, body, signal, duplex: 'half' };
  return new Request(url, init);
}

export type HttpServer = Awaited<ReturnType<typeof openHttpServer>>;

/** Opens the port before the services start, because they need their own address for links and tokens. */
export async function openHttpServer(port: number) {
  let app = new Hono().all('*', (c) => c.json({ message: 'The backend is starting' }, 503));
  const answer = getRequestListener((request) => app.fetch(toNativeRequest(request)), {
    overrideGlobalObjects: false,
  });
  const server = createServer((request, response) => void answer(request, response));
  // Never close idle connections, because clients do that themselves. A busy client might not notice that the server
  // has closed a connection, and would lose its next write.
  server.keepAliveTimeout = 0;
  const url = await listenLocally(server, port, 'ORAVINE_BACKEND_PORT');

  const socketHandlers = new Map<string, SocketHandler>();
  server.on('upgrade', (request, connection, head) => {
    connection.on('error', () => connection.destroy());
    const handle = socketHandlers.get(request.url?.split('?')[0] ?? '');
    if (handle) handle(request, connection, head);
    else refuseSocket(connection, '404 Not Found');
  });

  return {
    url,
    acceptSockets(path: string, handler: SocketHandler) {
      socketHandlers.set(path, handler);
    },
    serve(gateway: typeof app) {
      app = gateway;
    },
    async stop() {
      server.close().closeAllConnections();
      await once(server, 'close');
    },
  };
}
