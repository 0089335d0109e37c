import { t } from '@i18n/i18n';

import { readStoredJson } from '@/core/storage/storedJson';
import { toIso } from '@/core/time/instants';
import {
  type AuthAction,
  isPendingAuthActionExpired,
  parsePendingAuthAction,
  type PendingAuthAction,
} from '@/domain/auth/pendingAction';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

export const AUTH_PENDING_ACTION_STORAGE_KEY = 'lumaroo:auth:pending-action:v1';

export function setPendingAuthAction(action: AuthAction): Promise<void> {
  return keyValueStorage.setItem(
    AUTH_PENDING_ACTION_STORAGE_KEY,
    JSON.stringify({ ...action, createdAt: toIso(Date.now()) }),
  );
}

export async function getPendingAuthAction(): Promise<PendingAuthAction | null> {
  const context = { feature: 'auth', source: 'pendingAuthAction.getPendingAuthAction' };
  return parsePendingAuthAction(await readStoredJson(AUTH_PENDING_ACTION_STORAGE_KEY, context));
}

async function markPendingAuthAction(
  marks: Pick<PendingAuthAction, 'isPromised' | 'awaitsName'>,
): Promise<void> {
  const action = await getPendingAuthAction();
  if (action)
    await keyValueStorage.setItem(AUTH_PENDING_ACTION_STORAGE_KEY, JSON.stringify({ ...action, ...marks }));
}

/** Stores whether the guest chose to sign in for this action. */
export const promisePendingAuthAction = (isPromised: boolean) => markPendingAuthAction({ isPromised });

export const delayPendingAuthActionUntilNamed = () => markPendingAuthAction({ awaitsName: true });

export function clearPendingAuthAction(): Promise<void> {
  return keyValueStorage.removeItem(AUTH_PENDING_ACTION_STORAGE_KEY);
}

export async function replayPendingAuthAction(
  handler: (action: PendingAuthAction) => Promise<void>,
): Promise<{ replayed: boolean; message?: string }> {
  const action = await getPendingAuthAction();
  if (!action) return { replayed: false };

  const unavailable = { replayed: false, message: t('outcomes.authActionUnavailable') };
  try {
    if (isPendingAuthActionExpired(action)) return unavailable;
    await handler(action);
    return { replayed: true };
  } catch {
    return unavailable;
  } finally {
    await clearPendingAuthAction().catch(() => undefined);
  }
}
