import { useAuthSessionStore } from '@/core/session/sessionStore';
import { MINUTE_MS } from '@/core/time/durations';
import { isFiniteNumber, parseJson, readRecord } from '@/core/values/read';
import { normalizeAuthEmail } from '@/domain/auth/credentials';

import { createFlowId } from '../links/flowId';
import { createRememberedValue } from '../rememberedValue';

export type ReauthenticationAuthority = {
  flowId: string;
  userId: string;
  verifiedAt: number;
  expiresAt: number;
};

const LIFETIME_MS = 5 * MINUTE_MS;

function parseAuthority(text: string): ReauthenticationAuthority | null {
  const { flowId, userId, expiresAt } = readRecord(parseJson(text));
  if (typeof flowId !== 'string' || typeof userId !== 'string' || !isFiniteNumber(expiresAt)) return null;
  return { flowId, userId, verifiedAt: expiresAt - LIFETIME_MS, expiresAt };
}

const authority = createRememberedValue('auth_reauthentication_authority.v1', {
  parse: parseAuthority,
  serialize: JSON.stringify,
});

export const { hydrate: hydrateReauthenticationAuthority, clear: clearReauthenticationAuthority } = authority;

/** Call this only after the backend has verified a code or link of the same member. */
export function recordReauthenticationAuthority(userId: string): void {
  const verifiedAt = Date.now();
  authority.set({
    flowId: createFlowId('reauth'),
    userId: userId.trim(),
    verifiedAt,
    expiresAt: verifiedAt + LIFETIME_MS,
  });
}

export function peekReauthenticationAuthority(): ReauthenticationAuthority | null {
  const current = authority.get();
  return current && current.expiresAt > Date.now() ? current : null;
}

export function isReauthenticationSatisfied(userId: string | null | undefined): boolean {
  const id = userId?.trim();
  return Boolean(id) && peekReauthenticationAuthority()?.userId === id;
}

// Clear the record when the member or their e-mail address changes. Loading the stored session at start-up doesn't
// count as a change.
useAuthSessionStore.subscribe(({ session }, { session: previous }) => {
  const isSame =
    session.userId === previous.userId &&
    normalizeAuthEmail(session.email) === normalizeAuthEmail(previous.email);
  if (previous.isHydrated && !isSame) void authority.clear();
});
