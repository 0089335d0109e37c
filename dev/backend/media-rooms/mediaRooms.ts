import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';

import { DisconnectReason, RoomParticipantIdentity } from '@livekit/protocol';
import { cleanup } from 'node-datachannel';
import { WebSocketServer } from 'ws';

import { signToken, type ApiKey, type Claims, type Entry } from './accessTokens';
import { readJoinRequest } from './joinRequest';
import { Room } from './room';
import { callRoomService } from './roomService';
import { welcome } from './welcome';

export type MediaRooms = ReturnType<typeof createMediaRooms>;

export function createMediaRooms(api: ApiKey) {
  const rooms = new Map<string, Room>();
  const revokedUntil = new Map<string, number>();
  const sockets = new WebSocketServer({ noServer: true });

  function openRoom(name: string): Room {
    const room = rooms.get(name) ?? new Room(name, () => rooms.delete(name));
    rooms.set(name, room);
    return room;
  }

  return {
    letIn(entry: Entry, url: URL, request: IncomingMessage, connection: Duplex, head: Buffer) {
      sockets.handleUpgrade(request, connection, head, (client) => {
        const sign = (claims: Claims) => signToken(claims, api);
        welcome(client, openRoom(entry.room), entry, readJoinRequest(url), sign);
      });
    },

    /** LiveKit Cloud refuses the old tokens of a removed participant. */
    isRevoked: ({ room, identity, claims }: Entry) =>
      (claims.nbf ?? 0) < (revokedUntil.get(`${room} ${identity}`) ?? 0),

    callService(method: string, body: unknown, claims: Claims | undefined) {
      const answer = callRoomService(rooms, method, body, claims);
      if (method === 'RemoveParticipant' && answer.status === 200) {
        const { room, identity, revokeTokenTs } = RoomParticipantIdentity.fromJson(body as never);
        revokedUntil.set(`${room} ${identity}`, Number(revokeTokenTs) || Date.now() / 1000 + 60);
      }
      return answer;
    },

    close() {
      for (const room of rooms.values()) room.end(DisconnectReason.SERVER_SHUTDOWN);
      for (const socket of sockets.clients) socket.close();
      // Without this, the library keeps the process running for ten more seconds.
      cleanup();
    },
  };
}
