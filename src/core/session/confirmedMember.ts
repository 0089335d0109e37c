import { hasRealBackendSession } from './authSession';
import { getAuthSession } from './sessionStore';

/** The signed-in member, once the backend client has confirmed their session in this run of the app. */
export function confirmedMemberId(): string | null {
  const session = getAuthSession();
  return session.resolution === 'resolved' && hasRealBackendSession(session)
    ? (session.userId ?? null)
    : null;
}
