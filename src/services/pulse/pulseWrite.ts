import type { TranslationKey } from '@i18n/translationKey';

import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendError } from '@/core/backend/result';
import type { BackendActionKind } from '@/core/backend/tables';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';

export async function beginPulseWrite(
  action: string,
  disabledMessage: TranslationKey,
  kind?: BackendActionKind,
): Promise<BackendResult<MemberOperation>> {
  return isBackendWritesEnabled()
    ? beginWrite({ feature: 'pulse', action, kind })
    : createBackendError('WRITES_DISABLED', 'backend_writes_disabled', {
        recoverable: false,
        userMessage: disabledMessage,
      });
}
