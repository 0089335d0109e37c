import { isUuid } from '../text/uuid';

export type AuthProvider = 'apple' | 'google' | 'email_magic_link';

export type AuthSession = {
  /** False only until the first restore has decided. */
  isHydrated: boolean;
  /** "recovering" while the backend has not confirmed this state in this run of the app. */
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

/** Signed in to a backend account, as opposed to a local or demo identity. */
export function hasRealBackendSession(session: AuthSession): boolean {
  return isAuthenticatedSession(session) && isUuid(session.userId);
}
