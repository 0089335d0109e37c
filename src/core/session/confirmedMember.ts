import { hasRealBackendSession } from './authSession';
import { getAuthSession } from './sessionStore';

/** The signed-in member, if the backend client has confirmed their session. */
export function confirmedMemberId(): string | null {
  const session = getAuthSession();
  return session.resolution === 'resolved' && hasRealBackendSession(session)
    ? (session.userId ?? null)
    : null;
}
