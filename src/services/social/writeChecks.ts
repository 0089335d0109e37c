import type { TranslationKey } from '@i18n/translationKey';

import { createFailures } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { isOptimisticFriendlyBackendError } from '@/core/backend/optimistic';
import type { BackendResult } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';

type WriteOptions = Parameters<typeof beginWrite>[0];

export async function beginSocialWrite(options: WriteOptions, disabledMessage: TranslationKey) {
  if (isBackendWritesEnabled()) return beginWrite(options);
  return createFailures(options).withCode('WRITES_DISABLED', 'backend_writes_disabled', {
    userMessage: disabledMessage,
  });
}

/** True if the change should stay on the device although it wasn't stored, for example because writes are disabled. */
export function isOptimisticFriendlySocialWriteError(result: BackendResult<unknown>): boolean {
  return isOptimisticFriendlyBackendError(result, { allowLocalFallback: true });
}

export function beginFollowWrite(options: WriteOptions) {
  return beginSocialWrite(options, 'outcomes.followingDisabled');
}
