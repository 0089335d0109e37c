import { useAuthSessionStore } from '@/core/session/sessionStore';

/**
 * Whether a member may still turn out to be signed in. The device may not have been asked yet, or the backend has not
 * confirmed the session that it keeps.
 */
export function useIsSessionAwaited(): boolean {
  return useAuthSessionStore(
    ({ session }) => !session.isHydrated || (session.isAuthenticated && session.resolution === 'recovering'),
  );
}
