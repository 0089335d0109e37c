import { useRouter } from 'expo-router';
import { useEffect, useState } from 'react';

import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { BackendError } from '@/core/backend/result';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { useReleaseRouteTransition } from '@/hooks/shell/useReleaseRouteTransition';
import { fetchCreatorStudioHostEvent } from '@/services/create/hostStudioEvent';
import { recordEventView } from '@/services/entities/audienceSignals';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';
import { hostStudioRouteKey } from '@/services/shell/navigation/pushOnce';

import { HostEventOverview } from './HostEventOverview';

/** Errors that a retry can't fix. */
const REASONS: Partial<Record<BackendError['code'], 'notFound' | 'denied' | 'signIn'>> = {
  NOT_FOUND: 'notFound',
  RLS_DENIED: 'denied',
  AUTH_REQUIRED: 'signIn',
};

/** The studio page where a host manages one event. */
export function CreatorStudioEventRoom({ eventId }: { eventId: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  useReleaseRouteTransition(hostStudioRouteKey(eventId));
  const {
    data: event,
    error,
    status,
    reload,
  } = useScopedRead(`host-studio:${eventId}`, () => fetchCreatorStudioHostEvent(eventId), useWhileOpen());
  const [isRefreshing, setIsRefreshing] = useState(false);
  const isShown = Boolean(event);
  // Co-hosts get all notifications of the event only once they have opened it.
  useEffect(() => {
    if (isShown) recordEventView(eventId);
  }, [eventId, isShown]);
  const reason = error && (REASONS[error.code] ?? 'failed');

  function refresh() {
    setIsRefreshing(true);
    void reload().then(() => setIsRefreshing(false));
  }

  return (
    <Screen
      title={t('create.hostStudio.title')}
      onBack={() => goBackOrHome(router)}
      onRefresh={refresh}
      refreshing={isRefreshing}
      testID="host-studio"
    >
      {status === 'loading' && <LoadingState variant="skeleton" bleeds />}
      {event && <InlineError message={error ? t('errors.refreshFailed') : null} onRetry={refresh} />}
      {event && <HostEventOverview event={event} />}
      {reason && !event && (
        <EmptyState
          variant="card"
          icon={reason === 'failed' ? 'cloud-offline-outline' : 'lock-closed-outline'}
          title={t(`create.hostStudio.${reason}Title`)}
          body={t(`create.hostStudio.${reason}Body`)}
          actionLabel={reason === 'failed' ? t('common.retry') : undefined}
          onAction={refresh}
        />
      )}
    </Screen>
  );
}
