import { create } from 'zustand';

import { createEmitter } from '../async/emitter';
import { type AuthSession, defaultSession } from './authSession';

type AuthSessionState = { session: AuthSession; hydrated: boolean };

/** The current session. Any module may read it. To sign a member in or out, use `stores/auth`. */
export const useAuthSessionStore = create<AuthSessionState>(() => ({
  session: defaultSession,
  hydrated: false,
}));

export function getAuthSession(): AuthSession {
  return useAuthSessionStore.getState().session;
}

export function setAuthSession(session: AuthSession): void {
  useAuthSessionStore.setState({ session, hydrated: true });
}

export type AuthAccountGeneration = number;

let generation: AuthAccountGeneration = 0;
const accountChanges = createEmitter<AuthSession>();

// This must be the store's first listener, so that all others already see the new generation.
useAuthSessionStore.subscribe(({ session }, { session: previous }) => {
  if (session.userId === previous.userId && session.isAuthenticated === previous.isAuthenticated) return;
  generation += 1;
  accountChanges.emit(session);
});

/** Increases with every sign-in, sign-out and switch of account, but not with a token refresh. */
export function getAuthAccountGeneration(): AuthAccountGeneration {
  return generation;
}

export const subscribeToAccountChange = accountChanges.subscribe;

let restoreSession: (() => Promise<void>) | undefined;

/** The auth store registers its `hydrate` here when it loads, because this layer may not import it. */
export function setSessionRestorer(restore: () => Promise<void>): void {
  restoreSession = restore;
}

export async function ensureSessionHydrated(): Promise<void> {
  if (!useAuthSessionStore.getState().hydrated) await restoreSession?.();
}
