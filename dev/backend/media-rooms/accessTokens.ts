import { jwtVerify, SignJWT, type JWTPayload } from 'jose';

import type { Services } from '../gateway/services';

export interface ApiKey {
  key: string;
  secret: string;
}

export const mediaRoomSettings = ({ url, keys }: Pick<Services, 'url' | 'keys'>) => ({
  LIVEKIT_URL: url.replace('http', 'ws'),
  LIVEKIT_API_KEY: 'local',
  LIVEKIT_API_SECRET: keys.secretKey,
});

/** The claims that a server function writes into a LiveKit token. */
export interface Claims extends JWTPayload {
  name?: string;
  metadata?: string;
  attributes?: Record<string, string>;
  video?: {
    room?: string;
    roomJoin?: boolean;
    roomCreate?: boolean;
    roomAdmin?: boolean;
    canSubscribe?: boolean;
    canPublish?: boolean;
    canPublishData?: boolean;
    canPublishSources?: string[];
  };
}

/** The right to join one room with one identity. */
export interface Entry {
  identity: string;
  room: string;
  claims: Claims;
}

const secretOf = (api: ApiKey) => new TextEncoder().encode(api.secret);

export async function readToken(token: string | null | undefined, api: ApiKey): Promise<Claims | undefined> {
  if (!token) return undefined;
  try {
    const options = { issuer: api.key, requiredClaims: ['exp'] };
    return (await jwtVerify<Claims>(token, secretOf(api), options)).payload;
  } catch {
    return undefined;
  }
}

export async function readEntry(url: URL, api: ApiKey): Promise<Entry | undefined> {
  const claims = await readToken(url.searchParams.get('access_token'), api);
  const { sub: identity, video } = claims ?? {};
  return claims && identity && video?.roomJoin && video.room
    ? { identity, room: video.room, claims }
    : undefined;
}

export function signToken(claims: Claims, api: ApiKey): Promise<string> {
  return new SignJWT(claims)
    .setProtectedHeader({ alg: 'HS256' })
    .setExpirationTime('10m')
    .sign(secretOf(api));
}
