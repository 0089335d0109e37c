import { isUuid } from '../text/uuid';

export type AuthProvider = 'apple' | 'google' | 'email_magic_link';

export type AuthSession = {
  /** False until the app has tried to restore the stored session. */
  isHydrated: boolean;
  /** "resolved" if the backend client has confirmed this state. */
  resolution: 'recovering' | 'resolved';
  isAuthenticated: boolean;
  userId?: string;
  email?: string;
  role: 'guest' | 'user';
  provider?: AuthProvider;
  /** Seconds since the epoch. */
  accessExpiresAt?: number;
};

export const defaultSession: AuthSession = {
  isHydrated: false,
  resolution: 'recovering',
  isAuthenticated: false,
  role: 'guest',
};

export const signedOutUnconfirmedSession: AuthSession = { ...defaultSession, isHydrated: true };
export const signedOutResolvedSession: AuthSession = {
  ...signedOutUnconfirmedSession,
  resolution: 'resolved',
};

export function isAuthenticatedSession(session: AuthSession): boolean {
  return session.isHydrated && session.isAuthenticated;
}

/** Also checks that the member's id is a UUID, as all ids of backend accounts are. */
export function hasRealBackendSession(session: AuthSession): boolean {
  return isAuthenticatedSession(session) && isUuid(session.userId);
}
