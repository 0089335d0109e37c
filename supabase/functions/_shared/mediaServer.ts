import { AccessToken, RoomServiceClient, TrackSource, type VideoGrant } from 'livekit-server-sdk';

import { Refusal, type Env } from './memberCalls.ts';

/** Short, since ending a room makes no token invalid. Whoever is inside gets new ones from the media server. */
const TOKEN_LIFE = '10m';

/** Gives the address and keys of the LiveKit project, which only server functions know. */
function readSettings({ LIVEKIT_URL: url, LIVEKIT_API_KEY: key, LIVEKIT_API_SECRET: secret }: Env) {
  if (!url || !key || !secret) throw new Refusal('LIVEKIT_NOT_CONFIGURED', 'There is no media server.');
  return { url, key, secret };
}

type Entry = {
  room: string;
  /** The media server drops the older of two equal ones. Begins with the member's id, by which they are put out. */
  identity: string;
  rights: Pick<VideoGrant, 'canPublish' | 'canPublishSources' | 'canPublishData' | 'canSubscribe'>;
};

export async function grantEntry(env: Env, { room, identity, rights }: Entry) {
  const { url, key, secret } = readSettings(env);
  const token = new AccessToken(key, secret, { identity, ttl: TOKEN_LIFE });
  token.addGrant({ roomJoin: true, room, ...rights });
  return { token: await token.toJwt(), url, roomName: room };
}

/** The rooms as their moderator sees them. */
export function openRoomService(env: Env): RoomServiceClient {
  const { url, key, secret } = readSettings(env);
  return new RoomServiceClient(url.replace(/^ws/, 'http'), key, secret);
}

/** A room exists at the media server only while somebody is in it. */
export async function unlessEmpty<T>(call: Promise<T>): Promise<T | undefined> {
  return call.catch((cause: { status?: number }) => {
    if (cause.status === 404) return undefined;
    throw cause;
  });
}

export const audioMediaRoom = (roomId: string) => `audio-${roomId}`;

/** Listeners only hear. */
export function audioRights(role: string) {
  const canPublish = role !== 'listener';
  return {
    canPublish,
    canPublishSources: canPublish ? [TrackSource.MICROPHONE] : [],
    canPublishData: false,
    canSubscribe: true,
  };
}
