import { type ErrorBoundaryProps, router } from 'expo-router';
import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { reportRuntimeError } from '@/core/telemetry/captureError';
import { normalizeUnknownError } from '@/core/telemetry/runtimeError';
import { MESSAGE_LIMIT, scrubTelemetryString } from '@/core/telemetry/scrub';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { CHOOSE_LANGUAGE_ROUTE } from '@/domain/shell/onboardingRedirect';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useLocaleStore } from '@/stores/settings/useLocaleStore';

import { ResourceNotFoundState } from './ResourceNotFoundState';

const CONTEXT = { feature: 'app', route: 'root' };

function resolveHomeTarget() {
  const locale = useLocaleStore.getState();
  const onboarding = useOnboardingStore.getState();
  if (!locale.hydrated || !onboarding.hydrated) return CHOOSE_LANGUAGE_ROUTE;
  // Check this first, because members who signed in from a link were never asked for a language.
  if (onboarding.onboarded) return AUTH_ROUTES.tabs;
  return locale.hasCompletedLanguagePrompt ? AUTH_ROUTES.welcome : CHOOSE_LANGUAGE_ROUTE;
}

export function AppErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const { t } = useAppTranslation();

  useEffect(() => {
    console.error('[APP_ERROR_BOUNDARY]', scrubTelemetryString(String(error), MESSAGE_LIMIT));
    const context = { ...CONTEXT, component: 'AppErrorBoundary', source: 'router.errorBoundary' };
    reportRuntimeError(normalizeUnknownError(error, context));
  }, [error]);

  const { userMessage } = normalizeUnknownError(error, CONTEXT);

  function goHome() {
    router.replace(resolveHomeTarget());
    // The home screen itself may have thrown the error. Without a retry, this error would stay on screen.
    void retry();
  }

  return (
    <ResourceNotFoundState
      icon="warning-outline"
      eyebrow={t('errors.somethingWrongEyebrow')}
      title={t('errors.somethingWrong')}
      message={userMessage === t('outcomes.unknownFailure') ? t('errors.somethingWrongHint') : userMessage}
      homeLabel={t('errors.somethingWrongHome')}
      onHome={goHome}
      secondaryLabel={t('common.tryAgain')}
      onSecondary={() => void retry()}
      testID="app-error-boundary"
    />
  );
}
