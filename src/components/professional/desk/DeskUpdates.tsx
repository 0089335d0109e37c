import { InlineError } from '@design/states/InlineError';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { ComposeUpdateButton } from '@/components/entities/updates/ComposeUpdateButton';
import { PromoterUpdateCard } from '@/components/entities/updates/PromoterUpdateCard';
import { useCreditedEvents } from '@/hooks/professional/useCreditedEvents';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchPromoterUpdates } from '@/services/professional/promoterUpdates';

interface DeskUpdatesProps {
  entityId: string;
  entityType: string;
  onPublished: () => void;
}

export function DeskUpdates({ entityId, entityType, onPublished }: DeskUpdatesProps) {
  const { t } = useAppTranslation();
  const updates = useScopedRead(entityId, () => fetchPromoterUpdates(entityId), useWhileOpen());
  const events = useCreditedEvents(entityId).data?.events ?? [];

  return (
    <>
      <ComposeUpdateButton
        entity={{ id: entityId, entityType, claimedByUserId: null }}
        events={events.map(({ eventId: id, title, startsAt: startTime, timeZone }) => ({
          id,
          startTime,
          timeZone,
          title: title || t('settings.organizerMode.untitled'),
        }))}
        onPublished={() => {
          onPublished();
          void updates.reload();
        }}
      />
      <InlineError
        message={updates.error && t('professional.updates.loadFailed')}
        onRetry={() => void updates.reload()}
      />
      {updates.status === 'loading' && <LoadingState variant="skeleton" bleeds />}
      {updates.data?.length === 0 && (
        <Text variant="body" color="v3TextMuted">
          {t('professional.updates.none')}
        </Text>
      )}
      {updates.data?.map((update) => (
        <PromoterUpdateCard key={update.id} update={update} />
      ))}
    </>
  );
}
