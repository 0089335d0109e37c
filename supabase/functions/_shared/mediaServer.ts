import { AccessToken, RoomServiceClient, TrackSource, type VideoGrant } from 'livekit-server-sdk';

import { Refusal, type Env } from './memberCalls.ts';

/**
 * Short, because tokens stay valid after a room has ended. Members inside a room get new tokens from the media server.
 */
const TOKEN_LIFE = '10m';

function readSettings({ LIVEKIT_URL: url, LIVEKIT_API_KEY: key, LIVEKIT_API_SECRET: secret }: Env) {
  if (!url || !key || !secret) throw new Refusal('LIVEKIT_NOT_CONFIGURED', 'There is no media server.');
  return { url, key, secret };
}

type Entry = {
  room: string;
  /**
   * Visible to everybody in the room. If two participants have the same identity, the media server removes the one who
   * joined first.
   */
  identity: string;
  rights: Pick<VideoGrant, 'canPublish' | 'canPublishSources' | 'canPublishData' | 'canSubscribe'>;
};

export async function grantEntry(env: Env, { room, identity, rights }: Entry) {
  const { url, key, secret } = readSettings(env);
  const token = new AccessToken(key, secret, { identity, ttl: TOKEN_LIFE });
  token.addGrant({ roomJoin: true, room, ...rights });
  return { token: await token.toJwt(), url, roomName: room };
}

async function openNameKey(env: Env): Promise<CryptoKey> {
  const secret = new TextEncoder().encode(readSettings(env).secret);
  const digest = await crypto.subtle.digest('SHA-256', secret);
  return crypto.subtle.importKey('raw', digest, 'AES-GCM', false, ['encrypt', 'decrypt']);
}

/**
 * Returns an identity for one of a member's connections to a room. Only the server can find the member behind it. The
 * member has other identities in other rooms, so that nobody can recognize a viewer from an earlier broadcast.
 */
export async function hideMember(
  env: Env,
  seat: { member: string; room: string; number: number },
): Promise<string> {
  const text = new TextEncoder();
  const source = [readSettings(env).secret, seat.room, seat.member, seat.number].join(' ');
  const iv = new Uint8Array(await crypto.subtle.digest('SHA-256', text.encode(source))).slice(0, 12);
  const key = await openNameKey(env);
  const sealed = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, text.encode(seat.member));
  return btoa(String.fromCharCode(...iv, ...new Uint8Array(sealed)));
}

/** In audio rooms, where members see each other, the identity is the member's id. */
export async function findMember(env: Env, identity: string): Promise<string> {
  if (identity.includes('-')) return identity;
  const bytes = Uint8Array.from(atob(identity), (character) => character.charCodeAt(0));
  const key = await openNameKey(env);
  const id = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: bytes.slice(0, 12) }, key, bytes.slice(12));
  return new TextDecoder().decode(id);
}

export function openRoomService(env: Env): RoomServiceClient {
  const { url, key, secret } = readSettings(env);
  return new RoomServiceClient(url.replace(/^ws/, 'http'), key, secret);
}

/**
 * An option for removing participants who may return with a new token. Without it, LiveKit Cloud also refuses the tokens
 * of the next minute.
 */
export const refuseEarlierTokens = () => ({ revokeTokenTs: BigInt(Math.floor(Date.now() / 1000)) });

/** Returns undefined if there is no such room or participant. The media server deletes empty rooms. */
export async function ignoreMissingRoom<T>(call: Promise<T>): Promise<T | undefined> {
  return call.catch((cause: { status?: number }) => {
    if (cause.status === 404) return undefined;
    throw cause;
  });
}

export const audioMediaRoom = (roomId: string) => `audio-${roomId}`;

export function audioRights(role: string) {
  const canPublish = role !== 'listener';
  return {
    canPublish,
    canPublishSources: canPublish ? [TrackSource.MICROPHONE] : [],
    canPublishData: false,
    canSubscribe: true,
  };
}
