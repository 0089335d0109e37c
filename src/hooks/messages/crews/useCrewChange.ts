import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import type { BackendResult } from '@/core/backend/result';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';

/** Calls `reload` after a failure too, because the change may have been stored although its response got lost. */
export function useCrewChange(reload: () => Promise<unknown>) {
  const { t } = useAppTranslation();
  const { running, attempt } = useSingleAttempt<string>();

  const change = <Answer>(
    kind: string,
    write: () => Promise<BackendResult<Answer>>,
    onDone?: (answer: Answer) => void,
  ) =>
    void attempt(kind, async () => {
      const result = await write();
      if (result.ok) {
        await reload();
        onDone?.(result.data);
      } else {
        void reload();
        alertFailure(t('crews.failedTitle'), result.error);
      }
    });

  return { running, change };
}
