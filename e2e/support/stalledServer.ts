import { once } from 'node:events';
import { createServer } from 'node:http';

import { createGate } from './gate';

/**
 * Starts a server that redirects requests to `target`, but only after `release` is called. A Playwright route wouldn't
 * work for a map's frame. The frame runs in a separate process, whose first requests can be sent before Playwright
 * intercepts them.
 */
export async function openStalledServer(target: string) {
  const gate = createGate();
  const server = createServer((request, response) => {
    void gate.promise.then(() => response.writeHead(307, { location: `${target}${request.url}` }).end());
  });
  await once(server.listen(0, '127.0.0.1').unref(), 'listening');

  const address = server.address();
  if (!address || typeof address === 'string') throw new Error('The stalled server has no port.');
  return { url: `http://127.0.0.1:${address.port}`, release: gate.resolve };
}
