/*
 * Turns the state of a loaded schedule into at most one message, and into nothing when there are
 * sessions to show and no error.
 */
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Notice } from '@design/states/Notice';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { FestivalSchedule } from '@/hooks/festivals/useFestivalScheduleSessions';

export function ScheduleStatus({
  schedule: { sessions, loading, error, fromCache, retry },
}: {
  schedule: FestivalSchedule;
}) {
  const { t } = useAppTranslation();
  // The order of these checks matters. An error with cached sessions gets a mild notice, as the
  // programme is still readable, and the plain error must be ruled out before the count, or a
  // failed load would pass for an empty programme.
  if (loading) return <LoadingState variant="spinner" />;
  if (error && fromCache)
    return (
      <Notice
        tone="info"
        message={t('festivalHub.cacheHint')}
        actionLabel={t('common.retry')}
        onAction={retry}
      />
    );
  if (error) return <InlineError message={t('festivalHub.loadFailed')} onRetry={retry} />;
  return sessions.length === 0 ? (
    <EmptyState
      variant="card"
      icon="calendar-outline"
      title={t('festivalHub.emptyTitle')}
      body={t('festivalHub.emptyBody')}
    />
  ) : null;
}
