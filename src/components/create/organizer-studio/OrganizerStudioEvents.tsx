import { View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';

import { type CreditedEventActions, CreditedEventCard } from './CreditedEventCard';

type OrganizerStudioEventsProps = CreditedEventActions & { credited: ReturnType<typeof useCreditedEvents> };

export function OrganizerStudioEvents({ credited, ...actions }: OrganizerStudioEventsProps) {
  const { t } = useAppTranslation();
  const { data, error, reload } = credited;
  if (!data && !error) return <LoadingState variant="skeleton" bleeds />;

  return (
    <View style={{ gap: 16 }}>
      <InlineError message={error && t('create.organizerStudio.loadFailed')} onRetry={() => void reload()} />
      {data?.events.length === 0 && (
        <EmptyState
          variant="card"
          icon="calendar-outline"
          title={t('create.organizerStudio.emptyTitle')}
          body={t('create.organizerStudio.emptyBody')}
        />
      )}
      {data?.events.map((event) => (
        <CreditedEventCard
          key={event.eventId}
          event={event}
          isManageable={data.manageableIds.includes(event.eventId)}
          {...actions}
        />
      ))}
    </View>
  );
}
