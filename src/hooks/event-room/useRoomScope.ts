import { currentSessionOwnerId } from '@/core/session/account';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';

/** Names one sign-in's visit to one room. As a `key`, it discards everything when either changes, drafts included. */
export function useRoomScope(roomId: string): string {
  return useAuthSessionStore(() =>
    JSON.stringify([getAuthAccountGeneration(), currentSessionOwnerId(), roomId]),
  );
}
