import { EmptyState } from '@design/states/EmptyState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLoadErrorKind } from '@/domain/pulse/screen/presentation';

const BODIES = {
  offline: 'pulse.loadError.errorOffline',
  timeout: 'pulse.loadError.errorTimeout',
} as const;

export function PulseErrorState({
  errorKind,
  onRetry,
}: {
  errorKind: PulseLoadErrorKind | null;
  onRetry: () => void;
}) {
  const { t } = useAppTranslation();
  const isExplained = errorKind === 'offline' || errorKind === 'timeout';
  return (
    <EmptyState
      variant="v6"
      eyebrow={t('states.couldNotLoad')}
      title={t('pulse.loadError.errorTitle')}
      body={t(isExplained ? BODIES[errorKind] : 'pulse.loadError.errorGeneric')}
      actionLabel={t('pulse.loadError.retry')}
      onAction={onRetry}
      testID="pulse-error"
    />
  );
}
