import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { Badge } from '@design/surfaces/Badge';
import { resolveV4CardPadding, resolveV4CardSurfaceStyle } from '@design/surfaces/cardPreferenceStyles';
import { Text } from '@design/text/Text';
import { useEditionColors } from '@design/theme/theme';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { formatShortDateTime } from '@/core/format/dateText';
import { joinLine } from '@/domain/events/labels/displayText';
import type { CreditedEvent } from '@/domain/professional/creditedEvent';
import { useV4SurfacePreferences } from '@/hooks/settings/useV4SurfacePreferences';

import { EventCover } from '../EventCover';

type OnEvent = (event: CreditedEvent) => void;

export interface CreditedEventActions {
  onManageEvent?: OnEvent;
  onViewEvent?: OnEvent;
  onPostUpdate?: OnEvent;
}

type CreditedEventCardProps = CreditedEventActions & { event: CreditedEvent; isManageable: boolean };

/** An event that names the profile. Only its creator and its hosts can do more than look at it. */
export function CreditedEventCard({ event, isManageable, ...actions }: CreditedEventCardProps) {
  const { t, language } = useAppTranslation();
  const colors = useEditionColors();
  const preferences = useV4SurfacePreferences('creator');
  const { eventId, title, startsAt, timeZone, venueName, imageUrl } = event;
  const onManageEvent = isManageable ? actions.onManageEvent : undefined;
  const onPostUpdate = isManageable ? actions.onPostUpdate : undefined;
  const { onViewEvent } = actions;

  return (
    <View
      style={[
        styles.card,
        resolveV4CardSurfaceStyle(colors, preferences, 'creator'),
        { padding: resolveV4CardPadding(preferences) },
      ]}
      testID={`organizer-studio-event-${eventId}`}
    >
      <EventCover eventId={eventId} imageUrl={imageUrl} displaySize="card" style={styles.cover}>
        <Badge
          tone="photo"
          label={t(isManageable ? 'create.organizerStudio.hostAccess' : 'create.organizerStudio.credited')}
          style={styles.tag}
        />
      </EventCover>
      <Text variant="cardTitle" numberOfLines={2}>
        {title || t('create.organizerStudio.untitled')}
      </Text>
      <Text variant="supporting" color="v3TextSecondary">
        {joinLine(formatShortDateTime(startsAt, language, { timeZone }), venueName)}
      </Text>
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
  cover: { aspectRatio: 16 / 9 },
  tag: { margin: 10 },
});
