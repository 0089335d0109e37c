import { StyleSheet } from 'react-native';

import { useKeyboardVisibility } from '@design/keyboard/keyboardSignals';
import { ListRow } from '@design/surfaces/ListRow';
import { useHasLargeText } from '@design/text/useFontScale';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCover } from '@/components/create/EventCover';
import { isOneOf } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import type { EventRoomHeaderDetails } from '@/services/event-room/roomHeader';

const CALLED_OFF = ['cancelled', 'postponed'] as const;

type EventRoomEventHeaderProps = {
  event: Pick<EventRoomHeaderDetails, 'id' | 'title' | 'imageUrl' | 'timing'>;
  onOpenEvent: () => void;
};

/**
 * To leave room for the conversation, this header is hidden while the keyboard is open. With large text, the title gets
 * only one line.
 */
export function EventRoomEventHeader({ event, onOpenEvent }: EventRoomEventHeaderProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { status } = event.timing;
  const notice = isOneOf(status, CALLED_OFF) ? t(`myPlansV31.${status}`) : null;
  const subtitle = joinLine(notice, t('events.eventRoomViewEvent'));
  const hasLargeText = useHasLargeText();
  if (useKeyboardVisibility()) return null;

  return (
    <ListRow
      title={event.title}
      subtitle={subtitle}
      numberOfLines={hasLargeText ? 1 : 2}
      onPress={onOpenEvent}
      testID="event-room-v6-event-header"
      style={styles.card}
      leading={
        <EventCover
          eventId={event.id}
          imageUrl={event.imageUrl}
          title={event.title}
          displaySize="thumb"
          style={styles.thumbnail}
        />
      }
    />
  );
}

const sheet = StyleSheet.create({
  card: {
    marginHorizontal: 16,
    marginBottom: 4,
    paddingHorizontal: 10,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  thumbnail: { width: 46, height: 46, borderRadius: 10 },
});
