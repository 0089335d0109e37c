import { StyleSheet } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { useEditionStyles } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLoadErrorKind } from '@/domain/pulse/screen/presentation';

import { PULSE_PANEL } from '../parts/panelStyle';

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
  const styles = useEditionStyles(sheet);
  const isExplained = errorKind === 'offline' || errorKind === 'timeout';
  return (
    <EmptyState
      variant="v6"
      eyebrow={t('states.couldNotLoad')}
      title={t('pulse.loadError.errorTitle')}
      body={t(isExplained ? BODIES[errorKind] : 'pulse.loadError.errorGeneric')}
      actionLabel={t('pulse.loadError.retry')}
      onAction={onRetry}
      style={styles.panel}
      testID="pulse-error"
    />
  );
}

const sheet = StyleSheet.create({ panel: { ...PULSE_PANEL, padding: 16 } });
