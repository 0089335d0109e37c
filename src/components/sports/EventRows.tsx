import { StyleSheet, View } from 'react-native';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';

interface EventRowsProps {
  events: readonly DiscoveryEvent[];
  /** Names the list in logs. */
  source: string;
  /** Goes in front of an event's id. */
  testIDPrefix?: string;
}

/** A few events under each other, each leading to its page. */
export function EventRows({ events, source, testIDPrefix = `${source}-event-` }: EventRowsProps) {
  const openEvent = useOpenEvent(source);
  return (
    <View style={styles.rows}>
      {events.map((event) => (
        <EventCard
          key={event.id}
          variant="compact"
          event={event}
          onPress={openEvent}
          testID={testIDPrefix + event.id}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 10 } });
