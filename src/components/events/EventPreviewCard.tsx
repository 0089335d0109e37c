import { StyleSheet, View } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { formatEventTimeParts } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventCardLook } from '@/hooks/settings/useEventCardLook';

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
  /** How the member likes the cards of this list. Without it, a row with a small picture. */
  look?: EventCardLook;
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
  look,
  onPress,
}: EventPreviewCardProps) {
  const { t } = useAppTranslation();
  const isRow = !look || look.layout === 'compact';
  const { dayLabel, time } = formatEventTimeParts(startTime, { allDay, timeZone });

  return (
    <Card
      accessibilityLabel={t('a11y.viewNamed', { name: title })}
      onPress={onPress}
      style={[look?.frame, isRow && styles.row, { padding: look?.padding ?? 12 }]}
      testID="event-preview-card"
    >
      {(!look || look.picture) && (
        <EventCover
          eventId={eventId}
          imageUrl={imageUrl}
          displaySize={isRow ? 'thumb' : 'card'}
          style={isRow ? styles.thumbnail : [look.picture, styles.cover]}
        />
      )}
      <View style={isRow ? styles.besidePicture : styles.words}>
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
  row: { flexDirection: 'row', gap: 14 },
  thumbnail: { width: 72, height: 72 },
  cover: { maxHeight: 184 },
  besidePicture: { flex: 1, gap: 3 },
  words: { gap: 3 },
  action: { alignSelf: 'flex-start', marginTop: 4 },
});
