import { useAuthSessionStore } from '@/core/session/sessionStore';

/**
 * Whether it is still unknown if a member is signed in. Either the stored session hasn't been read yet, or the backend
 * hasn't confirmed it.
 */
export function useIsSessionAwaited(): boolean {
  return useAuthSessionStore(
    ({ session }) => !session.isHydrated || (session.isAuthenticated && session.resolution === 'recovering'),
  );
}
