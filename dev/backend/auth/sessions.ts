import { randomUUID } from 'node:crypto';

import { signToken } from '../gateway/callers';
import { keyedDigest, randomToken } from '../gateway/keys';
import { Refusal } from '../gateway/refusal';
import type { AuthContext } from './authContext';
import { getUser, type User } from './users';

/** Two tabs, or a retry, may use the same refresh token at nearly the same time. */
const REFRESH_REUSE_SECONDS = 10;

export type SignInMethod = 'password' | 'otp' | 'recovery' | 'email_change' | 'oauth';
export type SignOutScope = 'local' | 'others' | 'global';

type SessionRow = { id: string; user_id: string; authentication_method: string; created_at: Date };

const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

async function getAdmittedUser({ sql }: AuthContext, userId: string): Promise<User> {
  const user = await getUser(sql, userId);
  if (user.banned_until && user.banned_until > new Date())
    throw new Refusal(400, 'user_banned', 'User is banned');
  return user;
}

async function issueTokens(auth: AuthContext, session: SessionRow, refreshToken: string) {
  const user = await getAdmittedUser(auth, session.user_id);
  await auth.sql(
    'insert into auth.refresh_tokens (digest, session_id) values ($1, $2) on conflict do nothing',
    [keyedDigest(auth.keys, 'refresh', refreshToken), session.id],
  );

  const issuedAt = toSeconds(Date.now());
  const expiresAt = issuedAt + auth.settings.accessTokenSeconds;
  const accessToken = await signToken(auth.keys.signingSecret, {
    iss: `${auth.url}/auth/v1`,
    aud: 'authenticated',
    role: 'authenticated',
    sub: user.id,
    iat: issuedAt,
    exp: expiresAt,
    session_id: session.id,
    email: user.email,
    phone: user.phone,
    app_metadata: user.app_metadata,
    user_metadata: user.user_metadata,
    aal: 'aal1',
    amr: [{ method: session.authentication_method, timestamp: toSeconds(session.created_at.getTime()) }],
    is_anonymous: false,
  });
  return {
    access_token: accessToken,
    token_type: 'bearer',
    expires_in: auth.settings.accessTokenSeconds,
    expires_at: expiresAt,
    refresh_token: refreshToken,
    user,
  };
}

export async function openSession(auth: AuthContext, userId: string, method: SignInMethod) {
  await getAdmittedUser(auth, userId);
  const session = {
    id: randomUUID(),
    user_id: userId,
    authentication_method: method,
    created_at: new Date(),
  };
  await auth.sql(
    `with signed_in as (update auth.users set last_sign_in_at = $4 where id = $2)
     insert into auth.sessions (id, user_id, authentication_method, created_at) values ($1, $2, $3, $4)`,
    [session.id, userId, method, session.created_at],
  );
  return issueTokens(auth, session, randomToken());
}

/**
 * Replaces the refresh token. The old one may be used again within `REFRESH_REUSE_SECONDS`, and also later until the new
 * one has been used, because the device may never have received the new one. Otherwise, it may have been stolen, so its
 * session ends.
 */
export async function refreshSession(auth: AuthContext, refreshToken: string) {
  const successor = keyedDigest(auth.keys, 'successor', refreshToken);
  const [session] = await auth.sql<SessionRow & { replayed: boolean }>(
    `update auth.refresh_tokens token set used_at = coalesce(used_at, now())
     from auth.sessions where digest = $1 and sessions.id = token.session_id
     returning sessions.*, used_at < now() - make_interval(secs => $2) and exists (
       select from auth.refresh_tokens where digest = $3 and used_at is not null) as replayed`,
    [
      keyedDigest(auth.keys, 'refresh', refreshToken),
      REFRESH_REUSE_SECONDS,
      keyedDigest(auth.keys, 'refresh', successor),
    ],
  );
  if (!session)
    throw new Refusal(400, 'refresh_token_not_found', 'Invalid Refresh Token: Refresh Token Not Found');
  if (session.replayed) {
    await endSessions(auth, { userId: session.user_id, sessionId: session.id }, 'local');
    throw new Refusal(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used');
  }
  return issueTokens(auth, session, successor);
}

export async function endSessions(
  { sql }: AuthContext,
  { userId, sessionId }: { userId: string; sessionId: string },
  scope: SignOutScope,
): Promise<void> {
  await sql(
    `delete from auth.sessions
     where user_id = $1 and case $3 when 'local' then id = $2 when 'others' then id <> $2 else true end`,
    [userId, sessionId, scope],
  );
}
