import type { ErrorBoundaryProps } from 'expo-router';
import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { ScreenErrorState } from '@/components/states/ScreenErrorState';
import { reportRuntimeError } from '@/core/telemetry/captureError';
import { normalizeUnknownError } from '@/core/telemetry/runtimeError';

export function CreateCameraComposerErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const { t } = useAppTranslation();
  useEffect(() => {
    const context = { feature: 'create', source: 'camera-composer-error-boundary' };
    reportRuntimeError(normalizeUnknownError(error, context));
  }, [error]);

  const { userMessage } = normalizeUnknownError(error, { feature: 'create', route: 'camera-composer' });
  return (
    <ScreenErrorState
      title={t('errors.cameraOpenFailed')}
      error={{ userMessage: userMessage || t('errors.goBackAndRetry') }}
      onRetry={() => void retry()}
    />
  );
}
