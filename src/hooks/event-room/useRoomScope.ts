import { currentSessionOwnerId } from '@/core/session/account';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';

/** Identifies one room and one sign-in. Used as a `key`, it resets all state, drafts included, when either changes. */
export function useRoomScope(roomId: string): string {
  return useAuthSessionStore(() =>
    JSON.stringify([getAuthAccountGeneration(), currentSessionOwnerId(), roomId]),
  );
}
