import type { ErrorBoundaryProps } from 'expo-router';
import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { ScreenErrorState } from '@/components/states/ScreenErrorState';
import { reportRuntimeError } from '@/core/telemetry/captureError';
import { normalizeUnknownError } from '@/core/telemetry/runtimeError';

const ROUTE = '/(tabs)/notifications';

export function NotificationsErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const { t } = useAppTranslation();
  const { userMessage } = normalizeUnknownError(error, { feature: 'notifications', route: ROUTE });

  useEffect(() => {
    const source = 'notifications-route-error-boundary';
    reportRuntimeError(normalizeUnknownError(error, { feature: 'notifications', source }));
  }, [error]);

  return (
    <ScreenErrorState
      title={t('notifications.gate.loadErrorTitle')}
      error={{ userMessage: userMessage || t('notifications.gate.loadErrorBody') }}
      retryLabel={t('notifications.gate.retryLabel')}
      onRetry={() => void retry()}
    />
  );
}
