import { trimToEmpty } from '@/core/text/trim';
import { parseJson, readRecord } from '@/core/values/read';

import { createFlowId } from '../links/flowId';
import { createRememberedValue } from '../rememberedValue';

type RecoveryFlags = {
  /** Empty until it is known whose recovery this is. */
  userId: string;
  flowId: string;
  /** A link that claims to be a recovery was opened. Anyone can create such a link, so this only affects navigation. */
  pending?: true;
  /** The backend has verified a recovery for this member, who may therefore set a new password. */
  established?: true;
};

function parseFlags(text: string): RecoveryFlags | null {
  const { userId, flowId, pending, established } = readRecord(parseJson(text));
  if (typeof flowId !== 'string') return null;
  return {
    userId: trimToEmpty(userId),
    flowId,
    pending: pending ? true : undefined,
    established: established ? true : undefined,
  };
}

const flags = createRememberedValue('oravine.auth.password_recovery_flags.v1', {
  parse: parseFlags,
  serialize: JSON.stringify,
});

export const { hydrate: hydratePasswordRecoveryFlags, clear: clearPasswordRecoveryFlags } = flags;

function flowFor(userId: string): RecoveryFlags {
  const current = flags.get();
  return current && (!userId || current.userId === userId)
    ? current
    : { userId, flowId: createFlowId('recovery') };
}

function dropMark(mark: 'pending' | 'established'): void {
  const current = flags.get();
  if (!current) return;
  const next = { ...current, [mark]: undefined };
  flags.set(next.pending || next.established ? next : null);
}

export function markPendingPasswordRecovery(userId?: string): void {
  flags.set({ ...flowFor(trimToEmpty(userId)), pending: true });
}

export function hasPendingPasswordRecovery(userId?: string): boolean {
  const current = flags.get();
  const id = trimToEmpty(userId);
  return current?.pending === true && (!id || !current.userId || current.userId === id);
}

export function consumePendingPasswordRecovery(userId?: string): boolean {
  const wasPending = hasPendingPasswordRecovery(userId);
  if (wasPending) dropMark('pending');
  return wasPending;
}

/** Call this only after the backend has verified the member's recovery link or code. */
export function markRecoverySessionEstablished(userId: string): void {
  const id = userId.trim();
  if (id) flags.set({ ...flowFor(id), established: true });
}

export function getRecoveryEstablishedUserId(): string | null {
  const current = flags.get();
  return (current?.established && current.userId) || null;
}

export function hasRecoverySessionEstablished(userId?: string): boolean {
  const established = getRecoveryEstablishedUserId();
  return established !== null && (userId === undefined || userId.trim() === established);
}
