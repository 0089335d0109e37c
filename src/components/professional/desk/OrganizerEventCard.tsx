import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { StatusBadge } from '@/components/create/manage/StatusBadge';
import type { EntityEventAnalytics } from '@/domain/professional/entityAnalytics';
import { goingRsvpCount } from '@/domain/professional/organizerDesk';
import { organizerEventPulse } from '@/domain/professional/organizerPulse';
import type { OrganizerModeModel } from '@/hooks/professional/useOrganizerMode';
import { useClockTexts } from '@/hooks/shell/useClockTexts';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

interface OrganizerEventCardProps {
  event: EntityEventAnalytics;
  data: NonNullable<OrganizerModeModel['data']>;
}

export function OrganizerEventCard({ event, data }: OrganizerEventCardProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const router = useRouter();
  const { eventId, title, startsAt, saves, ticketClicks: clicks, views, rsvpCounts } = event;
  const display = data.displays.get(eventId);
  const pulse = organizerEventPulse(eventId, data.pulseByEventId, data.pulseByEventId === null);

  return (
    <Card onPress={() => pushEventDetailOnce(router, { id: eventId })} testID={`desk-event-${eventId}`}>
      {display?.imageUrl && (
        <EventCover eventId={eventId} imageUrl={display.imageUrl} displaySize="card" style={styles.cover} />
      )}
      <Text variant="cardTitle" numberOfLines={2}>
        {title || t('settings.organizerMode.untitled')}
      </Text>
      <View style={styles.line}>
        {display?.status && <StatusBadge status={display.status} />}
        <Text variant="supporting" color="v3TextSecondary">
          {formatEventTime(startsAt, { timeZone: display?.timeZone })}
        </Text>
      </View>
      {display?.location && (
        <Text variant="supporting" color="v3TextSecondary">
          {display.location}
        </Text>
      )}
      <View style={styles.line}>
        <Text variant="label">Pulse</Text>
        <Text variant="label" color={pulse.state === 'score' ? 'v3Accent' : 'v3TextMuted'}>
          {pulse.state === 'score'
            ? pulse.score
            : t(
                `settings.promoterAnalytics.${pulse.state === 'missing' ? 'noPulseYet' : 'pulseUnavailable'}`,
              )}
        </Text>
      </View>
      <Text variant="supporting" color="v3TextSecondary">
        {t('settings.organizerMode.eventMeta', { rsvps: goingRsvpCount(rsvpCounts), saves, clicks, views })}
      </Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  cover: { aspectRatio: 16 / 9 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
});
