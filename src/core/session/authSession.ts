import { isUuid } from '../text/uuid';

export type AuthProvider = 'apple' | 'google' | 'email_magic_link';

export type AuthSession = {
  /** False until the app has tried to restore the stored session. */
  isHydrated: boolean;
  /** "recovering" until the backend client has confirmed this state since the app started. */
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

/** Whether a backend account is signed in, and not a local or demo identity. */
export function hasRealBackendSession(session: AuthSession): boolean {
  return isAuthenticatedSession(session) && isUuid(session.userId);
}
