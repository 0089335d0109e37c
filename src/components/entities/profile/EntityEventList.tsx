import { useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import type { EntityEventPreview } from '@/domain/entities/entityEventPreview';
import { joinLine } from '@/domain/events/labels/displayText';
import { pushEventDetailOnce } from '@/services/shell/navigation/pushOnce';

interface EntityEventListProps {
  events: readonly EntityEventPreview[];
  /** Whose page this is, and so goes without saying. */
  entityName?: string;
  testID: string;
}

export function EntityEventList({ events, entityName, testID }: EntityEventListProps) {
  const router = useRouter();
  return (
    <View style={styles.list} testID={testID}>
      {events.map(({ id, title, startTime, timeZone, isAllDay, imageUrl, artistNames, venueName }) => (
        <EventPreviewCard
          key={id}
          eventId={id}
          title={title}
          startTime={startTime}
          timeZone={timeZone}
          allDay={isAllDay}
          imageUrl={imageUrl}
          subtitle={joinLine(
            venueName === entityName ? null : venueName?.trim(),
            artistNames
              .filter((name) => name !== entityName)
              .slice(0, 3)
              .join(', '),
          )}
          onPress={() => pushEventDetailOnce(router, { id })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { gap: 10 } });
