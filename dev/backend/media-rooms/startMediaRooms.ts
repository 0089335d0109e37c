import { Hono } from 'hono';

import { refuseSocket, type HttpServer } from '../gateway/httpServer';
import type { Services } from '../gateway/services';
import { mediaRoomSettings, readEntry, readToken } from './accessTokens';
import type { MediaRooms } from './mediaRooms';

const JOIN_PATH = '/rtc/v1';

/**
 * Runs broadcasts and audio rooms on this machine. The original LiveKit packages for clients and servers can use them.
 */
export function startMediaRooms(services: Services, http: HttpServer) {
  const { LIVEKIT_API_KEY: key, LIVEKIT_API_SECRET: secret } = mediaRoomSettings(services);
  const api = { key, secret };
  let rooms: Promise<MediaRooms> | undefined;
  // Load the libraries only when needed, because that takes half a second and most runs of the backend don't use them.
  const openRooms = () =>
    (rooms ??= import('./mediaRooms').then(({ createMediaRooms }) => createMediaRooms(api)));

  async function findEntry(url: URL) {
    const entry = await readEntry(url, api);
    return entry && !(await openRooms()).isRevoked(entry) ? entry : undefined;
  }

  http.acceptSockets(JOIN_PATH, async (request, connection, head) => {
    const url = new URL(request.url ?? '/', http.url);
    const entry = await findEntry(url);
    if (entry) (await openRooms()).letIn(entry, url, request, connection, head);
    else refuseSocket(connection, '401 Unauthorized');
  });

  return {
    routes: {
      // The client calls this to find out why its connection was refused.
      [JOIN_PATH]: new Hono().get('/validate', async (c) =>
        (await findEntry(new URL(c.req.url))) ? c.text('success') : c.text('invalid token', 401),
      ),
      '/twirp/livekit.RoomService': new Hono().post('/:method', async (c) => {
        const claims = await readToken(c.req.header('authorization')?.replace(/^bearer /i, ''), api);
        const { callService } = await openRooms();
        const { status, body } = callService(c.req.param('method'), await c.req.json(), claims);
        return Response.json(body, { status });
      }),
    },
    async stop() {
      (await rooms)?.close();
    },
  };
}
