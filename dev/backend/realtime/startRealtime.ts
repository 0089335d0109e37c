/*
 * Starts the realtime service and ties its parts to one hub, so that messages from sockets, HTTP
 * requests and the database reach the same members. Sockets are accepted after the outbox has been
 * drained once. The caller mounts the returned routes and calls `stop` at the end.
 */
import { Hono, type Context } from 'hono';
import { WebSocketServer } from 'ws';
import { z } from 'zod';

import { claimsOfKey, identifyCaller } from '../gateway/callers';
import { refuseSocket, type HttpServer } from '../gateway/httpServer';
import { readBody, Refusal } from '../gateway/refusal';
import type { Services } from '../gateway/services';
import { createChannelHub, type ChannelHub } from './channelHub';
import { findChannelRights } from './channelRights';
import { watchOutbox } from './outbox';
import { serveSocket } from './socketSession';

const SOCKET_PATH = '/realtime/v1/websocket';
const MAX_FRAME_BYTES = 1024 * 1024;

const messageShape = z.object({
  topic: z.string(),
  event: z.string(),
  payload: z.unknown(),
  private: z.boolean().default(false),
});

/** Routes for broadcasts from clients without a socket. */
function createBroadcastRoutes(services: Services, hub: ChannelHub) {
  async function send(c: Context, messages: z.infer<typeof messageShape>[]) {
    const caller = await identifyCaller(services, c);
    for (const message of messages) {
      const channel = { topic: message.topic, isPrivate: message.private };
      // Looked up for each message, because the messages of one request may name different
      // channels.
      const { broadcast } = await findChannelRights(services.pool, caller, channel);
      if (!broadcast.write) throw new Refusal(403, 'unauthorized', 'Unauthorized');
      hub.broadcast(channel, message);
    }
    return c.body(null, 202);
  }

  return new Hono()
    .post('/api/broadcast', async (c) => {
      const { messages } = await readBody(c, z.object({ messages: z.array(messageShape) }));
      return send(c, messages);
    })
    .post('/api/broadcast/:topic/events/:event', async (c) => {
      const payload = await readBody(c, z.unknown());
      // The path supplies `topic` and `event`. Anything but the exact text `true` means the public
      // channel.
      return send(c, [{ ...c.req.param(), payload, private: c.req.query('private') === 'true' }]);
    });
}

export async function startRealtime(services: Services, http: HttpServer) {
  const hub = createChannelHub();
  const stopWatching = await watchOutbox(services, hub);
  // `noServer` leaves the port to the HTTP server, which hands over the upgrade requests for this
  // path. A socket that sends a larger message than the limit is closed.
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_FRAME_BYTES });

  http.acceptSockets(SOCKET_PATH, (request, connection, head) => {
    // `request.url` is a path with a query, not a full URL, so the query is cut off by hand.
    // Browsers can't set headers on a WebSocket, which is why the key travels there.
    const apiKey = new URLSearchParams(request.url?.split('?')[1]).get('apikey') ?? '';
    if (!claimsOfKey(services.keys, apiKey)) {
      refuseSocket(connection, '401 Unauthorized');
      return;
    }
    sockets.handleUpgrade(request, connection, head, (socket) => serveSocket(services, hub, socket, apiKey));
  });

  return {
    routes: createBroadcastRoutes(services, hub),
    async stop() {
      sockets.close();
      // Closing the server doesn't disconnect its clients, so each is terminated. The outbox stops
      // last.
      for (const socket of sockets.clients) socket.terminate();
      await stopWatching();
    },
  };
}
