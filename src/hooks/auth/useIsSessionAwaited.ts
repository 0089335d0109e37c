import { useAuthSessionStore } from '@/core/session/sessionStore';

export function useIsSessionAwaited(): boolean {
  return useAuthSessionStore(
    ({ session }) => !session.isHydrated || (session.isAuthenticated && session.resolution === 'recovering'),
  );
}
