import { currentSessionOwnerId } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';

/** The signed-in user's id, or null for a guest. */
export function useSessionOwnerId(): string | null {
  return useAuthSessionStore(currentSessionOwnerId);
}
