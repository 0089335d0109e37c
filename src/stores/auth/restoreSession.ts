import type { Session } from '@supabase/supabase-js';

import { raceTimeout } from '@/core/async/timeout';
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import {
  type AuthSession,
  signedOutResolvedSession,
  signedOutUnconfirmedSession,
} from '@/core/session/authSession';
import { getAuthSessionTransition, mapSupabaseSession } from '@/core/session/backendSession';
import { getAuthSession, setAuthSession } from '@/core/session/sessionStore';
import { clearEndedSessionState } from '@/services/auth/localAuthState';

import { handleAccountIdentityChange, handleSessionEnded } from './accountChange';
import { readFreshPersistedSessionMirrorForStartup, readKeptSessionMirror } from './sessionMirror';

const SESSION_READ_TIMEOUT_MS = 8000;

/** Null means that the client confirmed that nobody is signed in. */
type SessionRead = Session | null | 'unavailable';
type Restore = { transition: number; isCurrent: () => boolean };

let latestRestore = 0;

function beginRestore(): Restore {
  const transition = getAuthSessionTransition();
  const restore = ++latestRestore;
  return {
    transition,
    isCurrent: () => restore === latestRestore && transition === getAuthSessionTransition(),
  };
}

function readClientSession(client: BackendClient): Promise<SessionRead> {
  return client.auth.getSession().then(
    ({ data, error }) => (error ? 'unavailable' : data.session),
    () => 'unavailable',
  );
}

async function applyAnswer(session: Session | null, { transition, isCurrent }: Restore): Promise<void> {
  if (!isCurrent()) return;
  if (session) return handleAccountIdentityChange(mapSupabaseSession(session), transition);
  if (getAuthSession().isAuthenticated) return handleSessionEnded(isCurrent);

  await clearEndedSessionState();
  if (isCurrent()) setAuthSession(signedOutResolvedSession);
}

function reconcilePendingGetSession(pendingRead: Promise<SessionRead>, restore: Restore): void {
  pendingRead
    .then((read) => (read === 'unavailable' ? undefined : applyAnswer(read, restore)))
    .catch(() => undefined);
}

async function findUnconfirmedSession(): Promise<AuthSession> {
  const current = getAuthSession();
  if (current.isAuthenticated && current.userId)
    return { ...current, isHydrated: true, resolution: 'recovering' };
  return (await readKeptSessionMirror()) ?? signedOutUnconfirmedSession;
}

async function restoreFrom(client: BackendClient, restore: Restore, mirrorFirst: boolean): Promise<void> {
  let hasSettled = false;
  const pendingRead = readClientSession(client).finally(() => {
    hasSettled = true;
  });

  const mirror = mirrorFirst ? await readFreshPersistedSessionMirrorForStartup() : null;
  if (!restore.isCurrent()) return;
  if (mirror && !hasSettled) {
    setAuthSession(mirror);
    return reconcilePendingGetSession(pendingRead, restore);
  }

  const read = await raceTimeout(pendingRead, SESSION_READ_TIMEOUT_MS, () => 'unavailable' as const);
  if (read !== 'unavailable') return applyAnswer(read, restore);

  const unconfirmed = await findUnconfirmedSession();
  if (!restore.isCurrent()) return;
  setAuthSession(unconfirmed);
  reconcilePendingGetSession(pendingRead, restore);
}

/** With `mirrorFirst`, a stored session that hasn't expired is shown without waiting for the client. */
export async function restoreSession({ mirrorFirst }: { mirrorFirst: boolean }): Promise<void> {
  const restore = beginRestore();
  try {
    const client = getSupabaseSafe();
    if (client) await restoreFrom(client, restore, mirrorFirst);
    else setAuthSession(signedOutUnconfirmedSession);
  } catch {
    if (restore.isCurrent()) setAuthSession(signedOutUnconfirmedSession);
  }
}
