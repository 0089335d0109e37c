import { useAppTranslation } from '@i18n/useAppTranslation';

import type { EventDetail } from '@/domain/event-detail/eventDetail';
import { useSessionActions } from '@/hooks/festivals/useSessionActions';

import { EventActionButton } from './EventActionButton';

export function FestivalScheduleButton({ festival }: { festival: EventDetail }) {
  const { t } = useAppTranslation();
  const { openSchedule } = useSessionActions(festival.eventId, festival.title);
  return (
    <EventActionButton
      icon="calendar-outline"
      label={t('festivalHub.viewSchedule')}
      onPress={openSchedule}
      testID="event-festival-schedule"
    />
  );
}
