/*
 * Lists events as compact cards, twelve at a time, with a button that reveals the next twelve.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GhostButton } from '@design/buttons/GhostButton';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventCard } from '@/components/events/card/EventCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';

const PAGE_SIZE = 12;

interface EventRowsProps {
  events: readonly DiscoveryEvent[];
  /** Names the list in logs, and its rows in tests. */
  source: string;
}

export function EventRows({ events, source }: EventRowsProps) {
  const { t } = useAppTranslation();
  const openEvent = useOpenEvent(source);
  // With 30 events the count goes 12, 24, 36, and the button disappears at 36. The count may pass
  // the length because slice stops at the end. It is kept when events changes, so a parent that
  // wants to start again at 12 must remount the list with a new key.
  const [count, setCount] = useState(PAGE_SIZE);
  return (
    <View style={styles.rows}>
      {events.slice(0, count).map((event) => (
        <EventCard
          key={event.id}
          variant="compact"
          event={event}
          onPress={openEvent}
          testID={`${source}-event-${event.id}`}
        />
      ))}
      {events.length > count && (
        <GhostButton label={t('matchday.showMore')} onPress={() => setCount(count + PAGE_SIZE)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 10 } });
