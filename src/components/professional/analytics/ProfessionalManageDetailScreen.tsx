import { useRouter } from 'expo-router';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useOpenProfessionalStudio } from '@/hooks/professional/useOpenProfessionalStudio';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { fetchProfessionalManageDetail } from '@/services/professional/professionalDetail';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

import { WorkScreen, type WorkScreenRole } from './WorkScreen';

export function ProfessionalManageDetailScreen({
  role,
  entityId,
}: {
  role: WorkScreenRole;
  entityId: string;
}) {
  const { t } = useAppTranslation();
  const openStudio = useOpenProfessionalStudio();

  return (
    <WorkScreen role={role} entityId={entityId} page="events" fetch={fetchProfessionalManageDetail}>
      {({ home, creditedEvents }, reload) => (
        <>
          <OvActionButton
            label={t('settings.organizerMode.openStudio')}
            onPress={() => openStudio(home)}
            testID="professional-open-studio"
          />
          {role === 'promoter' ? (
            <CreditedEvents events={creditedEvents} onRetry={reload} />
          ) : (
            <Text variant="body" color="v3TextSecondary">
              {t('professional.work.studioNote')}
            </Text>
          )}
        </>
      )}
    </WorkScreen>
  );
}

function CreditedEvents({ events, onRetry }: { events: CreditedEvent[] | null; onRetry: () => void }) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const router = useRouter();
  if (!events) return <InlineError message={t('create.organizerStudio.loadFailed')} onRetry={onRetry} />;
  if (events.length === 0)
    return (
      <EmptyState
        variant="card"
        icon="calendar-outline"
        title={t('create.organizerStudio.emptyTitle')}
        body={t('create.organizerStudio.emptyBody')}
      />
    );
  return (
    <ListGroup title={t('common.events')} footnote={t('professional.work.creditNote')}>
      {events.map(({ eventId, title, startsAt, timeZone, venueName }) => (
        <ListRow
          key={eventId}
          title={title || t('settings.organizerMode.untitled')}
          subtitle={joinLine(formatEventTime(startsAt, { timeZone }), venueName)}
          onPress={() => pushEventDetailOnce(router, { id: eventId })}
        />
      ))}
    </ListGroup>
  );
}
