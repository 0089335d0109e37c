import { StyleSheet } from 'react-native';

import { Badge } from '@design/surfaces/Badge';
import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventCardLook } from '@/hooks/settings/useEventCardLook';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { EventCardBody } from './EventCardBody';

interface EventPreviewCardProps {
  eventId: string;
  title: string;
  startTime?: string;
  allDay?: boolean;
  timeZone?: string | null;
  imageUrl?: string | null;
  subtitle?: string;
  organizerName?: string;
  actionLabel?: string;
  look?: Pick<EventCardLook, 'isRow' | 'padding' | 'picture' | 'title'> & { frame?: EventCardLook['frame'] };
  onPress: () => void;
}

const SMALL_ROW = {
  isRow: true,
  padding: 12,
  picture: { width: 72, height: 72 },
  title: { variant: 'cardTitle', numberOfLines: 2 },
} as const;

export function EventPreviewCard({
  eventId,
  title,
  startTime,
  allDay,
  timeZone,
  imageUrl = null,
  subtitle,
  organizerName,
  actionLabel,
  look = SMALL_ROW,
  onPress,
}: EventPreviewCardProps) {
  const { t } = useAppTranslation();
  const { formatEventTimeParts } = useClockTexts();
  const { dayLabel, time } = formatEventTimeParts(startTime, { allDay, timeZone, namesZone: true });

  return (
    <Card onPress={onPress} style={[look.frame, { padding: look.padding }]} testID="event-preview-card">
      <EventCardBody
        look={look}
        picture={
          look.picture && (
            <EventCover
              eventId={eventId}
              imageUrl={imageUrl}
              title={title}
              displaySize={look.isRow ? 'thumb' : 'card'}
              style={look.picture}
            />
          )
        }
      >
        <Text variant="eyebrow" color="v3Accent">
          {dayLabel.toLocaleUpperCase()}
        </Text>
        <Text {...look.title}>{title}</Text>
        <Text variant="supporting" color="v3TextSecondary" numberOfLines={2}>
          {joinLine(time, subtitle?.trim())}
        </Text>
        {organizerName?.trim() ? (
          <Text variant="metadata" color="v3TextMuted" numberOfLines={1}>
            {t('eventPreview.presentedBy', { organizer: organizerName.trim() })}
          </Text>
        ) : null}
        <Badge label={actionLabel ?? t('common.viewEvent')} style={styles.action} />
      </EventCardBody>
    </Card>
  );
}

const styles = StyleSheet.create({ action: { alignSelf: 'flex-start', marginTop: 4 } });
