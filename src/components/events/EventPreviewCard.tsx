import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { formatEventTimeParts } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';

interface EventPreviewCardProps {
  eventId: string;
  title: string;
  startTime?: string;
  allDay?: boolean;
  timeZone?: string | null;
  imageUrl?: string | null;
  /** Follows the time. */
  subtitle?: string;
  actionLabel?: string;
  onPress: () => void;
}

/** An event as one compact button. */
export function EventPreviewCard({
  eventId,
  title,
  startTime,
  allDay,
  timeZone,
  imageUrl = null,
  subtitle,
  actionLabel,
  onPress,
}: EventPreviewCardProps) {
  const { t } = useAppTranslation();
  const { dayLabel, time } = formatEventTimeParts(startTime, { allDay, timeZone });

  return (
    <Card
      accessibilityLabel={t('a11y.viewNamed', { name: title })}
      onPress={onPress}
      style={styles.card}
      testID="event-preview-card"
    >
      <EventCover eventId={eventId} imageUrl={imageUrl} displaySize="thumb" style={styles.cover} />
      <View style={styles.words}>
        <Text variant="eyebrow" color="v3Accent">
          {dayLabel.toLocaleUpperCase()}
        </Text>
        <Text variant="cardTitle" numberOfLines={2}>
          {title}
        </Text>
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {joinLine(time, subtitle?.trim())}
        </Text>
        <Badge label={actionLabel ?? t('common.viewEvent')} style={styles.action} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 14, padding: 12 },
  cover: { width: 72, height: 72 },
  words: { flex: 1, gap: 3 },
  action: { alignSelf: 'flex-start', marginTop: 4 },
});
