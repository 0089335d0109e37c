import { currentSessionOwnerId } from '@/core/session/account';
import { useAuthSessionStore } from '@/core/session/sessionStore';

/** Null for a guest. */
export function useSessionOwnerId(): string | null {
  return useAuthSessionStore(currentSessionOwnerId);
}
