import { OvChip } from '@design/buttons/OvChip';
import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventRoomV41StateCard } from '../EventRoomV41StateCard';

type AdmissionQuestionCardProps = { onAskQuestion?: () => void; onOpenTickets?: () => void };

export function EventRoomAdmissionQuestionCard({ onAskQuestion, onOpenTickets }: AdmissionQuestionCardProps) {
  const { t } = useAppTranslation();
  return (
    <EventRoomV41StateCard
      eyebrow={t('events.eventRoomAdmissionEyebrow')}
      title={t('events.eventRoomAdmissionQuestion')}
      body={t('events.eventRoomAdmissionUnknown')}
      testID="event-room-v6-admission-question"
    >
      {onOpenTickets && (
        <Touchable role="link" hitSlop={12} onPress={onOpenTickets}>
          <Text variant="label" color="v3Accent">{`${t('events.eventRoomOfficialTicketPage')} ↗`}</Text>
        </Touchable>
      )}
      <Text variant="metadata" color="v3TextMuted">
        {t('events.eventRoomAdmissionHelper')}
      </Text>
      {onAskQuestion && <OvChip compact label={t('events.eventRoomAdmissionAsk')} onPress={onAskQuestion} />}
    </EventRoomV41StateCard>
  );
}
