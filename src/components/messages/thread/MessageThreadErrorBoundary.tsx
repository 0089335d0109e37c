import { type ErrorBoundaryProps, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { ScreenErrorState } from '@/components/states/ScreenErrorState';
import { reportRuntimeError } from '@/core/telemetry/captureError';
import { logChatCrash } from '@/core/telemetry/dmLog';
import { createRuntimeError, normalizeUnknownError } from '@/core/telemetry/runtimeError';

/** The error report doesn't name the conversation, because chats are private. */
export function MessageThreadErrorBoundary({ error, retry }: ErrorBoundaryProps) {
  const { t } = useAppTranslation();
  const { id } = useLocalSearchParams();
  const { code, userMessage } = normalizeUnknownError(error, { feature: 'dm' });

  useEffect(() => {
    logChatCrash(error);
    reportRuntimeError(
      createRuntimeError({
        code,
        message: 'dm_message_thread_render_failed',
        context: { feature: 'dm', source: 'message-thread-error-boundary', route: '/message-thread' },
        cause: error,
      }),
    );
  }, [code, error, id]);

  return (
    <ScreenErrorState
      title={t('errors.conversationLoadFailed')}
      error={{ userMessage }}
      onRetry={() => void retry()}
    />
  );
}
