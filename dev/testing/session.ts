import { signedOutResolvedSession } from '@/core/session/authSession';
import { setAuthSession } from '@/core/session/sessionStore';

export const ANA_ID = '0a0a0a0a-0000-4000-8000-00000000000a';
export const BEN_ID = '0b0b0b0b-0000-4000-8000-00000000000b';

/** For a test without a backend. */
export function setSignedInUser(userId: string | null): void {
  setAuthSession(
    userId
      ? { ...signedOutResolvedSession, isAuthenticated: true, role: 'user', userId }
      : signedOutResolvedSession,
  );
}
