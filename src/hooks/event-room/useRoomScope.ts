import { currentSessionOwnerId } from '@/core/session/account';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';

/** Used as a `key`, this resets all state, drafts included, when the room or the sign-in changes. */
export function useRoomScope(roomId: string): string {
  return useAuthSessionStore(() =>
    JSON.stringify([getAuthAccountGeneration(), currentSessionOwnerId(), roomId]),
  );
}
