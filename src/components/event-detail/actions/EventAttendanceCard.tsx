import { StyleSheet, View } from 'react-native';

import { featureFlags } from '@config/featureFlags';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { alertFailure } from '@/core/backend/alertFailure';
import { type EventDetail, isEventOwner } from '@/domain/event-detail/eventDetail';
import type { EventLifecycle } from '@/domain/events/time/eventLifecycle';
import { canOfferAddToMyScene } from '@/domain/profile/content/sceneHistory';
import { useMemberPress } from '@/hooks/auth/useMemberPress';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useMyEventAttendance } from '@/hooks/event-detail/useMyEventAttendance';

import { EventActionButton } from './EventActionButton';

export function EventAttendanceCard({ event, lifecycle }: { event: EventDetail; lifecycle: EventLifecycle }) {
  const { t } = useAppTranslation();
  const isOffered = canOfferAddToMyScene({
    enabled: featureFlags.enableScenePassportHistory,
    isOwner: isEventOwner(useSessionOwnerId(), event.hostUserId),
    hasBackendEvent: event.backendEventId !== undefined,
    startsAt: event.startsAt,
    lifecycle,
  });
  const { confirmed, isSubmitting, record } = useMyEventAttendance(event.backendEventId, isOffered);
  const toggle = useMemberPress(
    `attendance:${event.eventId}`,
    async () => {
      const result = await record(!confirmed);
      if (!result.ok) alertFailure(t('eventDetail.attendance.failed'), result.error);
    },
    { targetId: event.eventId, message: t('eventDetail.attendance.body') },
  );
  if (!isOffered) return null;

  return (
    <Card style={styles.card}>
      <View style={styles.heading}>
        <Text role="heading" variant="sectionHeading">
          {t(confirmed ? 'eventDetail.attendance.confirmedTitle' : 'eventDetail.attendance.title')}
        </Text>
        <Text variant="supporting" color="v3TextSecondary">
          {t(confirmed ? 'eventDetail.attendance.confirmedBody' : 'eventDetail.attendance.body')}
        </Text>
      </View>
      <EventActionButton
        icon={confirmed ? 'checkmark-circle' : 'add-circle-outline'}
        label={t('eventDetail.attendance.action')}
        variant={confirmed ? 'primary' : 'secondary'}
        selected={confirmed}
        busy={isSubmitting}
        onPress={toggle}
        testID="event-attendance"
      />
    </Card>
  );
}

const styles = StyleSheet.create({ card: { gap: 14 }, heading: { gap: 2 } });
