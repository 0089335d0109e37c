import { once } from 'node:events';
import type { Server } from 'node:http';

const HOST = '127.0.0.1';

export async function listenLocally(server: Server, port: number, setting: string): Promise<string> {
  server.listen(port, HOST);
  await once(server, 'listening').catch((cause: NodeJS.ErrnoException) => {
    const reason =
      { EADDRINUSE: 'it is in use', EACCES: 'this account may not' }[cause.code ?? ''] ?? cause.message;
    throw new Error(`Cannot listen on port ${port}: ${reason}. Free it, or set ${setting} to another.`, {
      cause,
    });
  });
  const address = server.address();
  return `http://${HOST}:${typeof address === 'object' && address ? address.port : port}`;
}
