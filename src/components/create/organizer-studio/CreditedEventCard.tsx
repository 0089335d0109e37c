import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Badge } from '@design/surfaces/Badge';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCardBody } from '@/components/events/EventCardBody';
import { joinLine } from '@/domain/events/labels/displayText';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useEventCardLook } from '@/hooks/settings/useEventCardLook';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { EventCover } from '../EventCover';

type OnEvent = (event: CreditedEvent) => void;

export interface CreditedEventActions {
  onManageEvent?: OnEvent;
  onViewEvent?: OnEvent;
  onPostUpdate?: OnEvent;
}

type CreditedEventCardProps = CreditedEventActions & { event: CreditedEvent; isManageable: boolean };

export function CreditedEventCard({ event, isManageable, ...actions }: CreditedEventCardProps) {
  const { t } = useAppTranslation();
  const { formatEventTime } = useClockTexts();
  const { eventId, title, startsAt, timeZone, venueName, imageUrl, category } = event;
  const look = useEventCardLook('creator', category);
  const onManageEvent = isManageable ? actions.onManageEvent : undefined;
  const onPostUpdate = isManageable ? actions.onPostUpdate : undefined;
  const { onViewEvent } = actions;

  return (
    <View
      style={[look.frame, styles.card, { padding: look.padding }]}
      testID={`organizer-studio-event-${eventId}`}
    >
      <EventCardBody
        look={look}
        picture={
          look.picture && (
            <EventCover eventId={eventId} imageUrl={imageUrl} displaySize="card" style={look.picture} />
          )
        }
      >
        <Badge
          label={t(isManageable ? 'create.organizerStudio.hostAccess' : 'create.organizerStudio.credited')}
          style={styles.tag}
        />
        <Text {...look.title}>{title || t('create.organizerStudio.untitled')}</Text>
        <Text variant="supporting" color="v3TextSecondary">
          {joinLine(formatEventTime(startsAt, { timeZone }), venueName)}
        </Text>
      </EventCardBody>
      {onManageEvent && (
        <OvActionButton
          label={t('create.organizerStudio.manageEvent')}
          onPress={() => onManageEvent(event)}
          testID={`organizer-studio-manage-${eventId}`}
        />
      )}
      {onViewEvent && (
        <OvActionButton
          tone="secondary"
          label={t(onManageEvent ? 'create.organizerStudio.preview' : 'create.organizerStudio.viewEvent')}
          onPress={() => onViewEvent(event)}
        />
      )}
      {onPostUpdate && (
        <OvActionButton
          tone="secondary"
          label={t('create.organizerStudio.postUpdate')}
          onPress={() => onPostUpdate(event)}
          testID={`organizer-studio-post-${eventId}`}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10 },
  tag: { alignSelf: 'flex-start' },
});
