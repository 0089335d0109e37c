import { StyleSheet, View } from 'react-native';

import { Card } from '@design/surfaces/Card';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { shouldShowCreateTabStatusBadge } from '@/domain/create/createTabEvents';
import type { ManagedEvent } from '@/domain/create/managedEvent';
import { resolveManagedStatusNow } from '@/domain/create/managedStatus';
import { nameOwnEvent } from '@/domain/create/untitledEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { EventCover } from '../EventCover';
import { StatusBadge } from '../manage/StatusBadge';

interface CreateTabEventCardProps {
  event: ManagedEvent;
  onPress: (event: ManagedEvent) => void;
}

export function CreateTabEventCard({ event, onPress }: CreateTabEventCardProps) {
  const { t } = useAppTranslation();
  const { byClock, formatEventTime } = useClockTexts();
  const { id, title, venueName, city, cityKey, imageUrl, venueImageUrl, startTime } = event;
  const status = byClock(() => resolveManagedStatusNow(event));
  const place = joinLine(venueName, city && localizeStoredCityName(city, cityKey));

  return (
    <Card onPress={() => onPress(event)} style={styles.card} testID={`create-manage-event-${id}`}>
      <EventCover
        eventId={id}
        imageUrl={imageUrl || venueImageUrl}
        displaySize="thumb"
        style={styles.cover}
      />
      <View style={styles.words}>
        <Text variant="cardTitle" numberOfLines={2}>
          {nameOwnEvent(title, t)}
        </Text>
        <Text variant="supporting" numberOfLines={1}>
          {formatEventTime(startTime, { timeZone: resolveEventTimeZone(event) })}
        </Text>
        {place ? (
          <Text variant="supporting" color="v3TextSecondary" numberOfLines={1}>
            {place}
          </Text>
        ) : null}
        {shouldShowCreateTabStatusBadge(status) && <StatusBadge status={status} />}
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 14, padding: 12 },
  cover: { width: 84, minHeight: 84 },
  words: { flex: 1, justifyContent: 'center', gap: 3 },
});
