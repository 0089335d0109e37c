import { confirmedMemberId } from '@/core/session/confirmedMember';
import { useAuthSessionStore } from '@/core/session/sessionStore';

export function useConfirmedMemberId(): string | null {
  return useAuthSessionStore(confirmedMemberId);
}
