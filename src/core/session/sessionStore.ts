import { create } from 'zustand';

import { createEmitter } from '../async/emitter';
import { type AuthSession, defaultSession } from './authSession';

type AuthSessionState = { session: AuthSession; hydrated: boolean };

/** Who is signed in. Everyone reads it; restoring, signing in and signing out belong to `stores/auth`. */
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

// The store's first listener, so every other one already sees the new generation.
useAuthSessionStore.subscribe(({ session }, { session: previous }) => {
  if (session.userId === previous.userId && session.isAuthenticated === previous.isAuthenticated) return;
  generation += 1;
  accountChanges.emit(session);
});

/** Rises with every sign-in, sign-out and switch of account, and not with a token refresh. */
export function getAuthAccountGeneration(): AuthAccountGeneration {
  return generation;
}

export const subscribeToAccountChange = accountChanges.subscribe;

let restoreSession: (() => Promise<void>) | undefined;

/** The auth store sits above this layer, so it hands its `hydrate` down when it loads. */
export function setSessionRestorer(restore: () => Promise<void>): void {
  restoreSession = restore;
}

export async function ensureSessionHydrated(): Promise<void> {
  if (!useAuthSessionStore.getState().hydrated) await restoreSession?.();
}
