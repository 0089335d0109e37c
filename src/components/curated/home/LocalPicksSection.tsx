import { StyleSheet, View } from 'react-native';

import { Rail } from '@design/layout/Rail';
import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { EventPreviewCard } from '@/components/events/EventPreviewCard';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveEventTimeZone } from '@/domain/events/time/eventTimeZone';
import { getMarketAreaByKey } from '@/domain/geography/markets/marketAreas';

interface LocalPicksSectionProps {
  picks: readonly DiscoveryEvent[];
  onPressEvent: (event: DiscoveryEvent) => void;
}

export function LocalPicksSection({ picks, onPressEvent }: LocalPicksSectionProps) {
  const { t } = useAppTranslation();
  if (picks.length === 0) return null;
  return (
    <View style={styles.section} testID="local-picks">
      <SectionHeader
        title={t('sceneFit.section.localPicksTitle')}
        subtitle={t('sceneFit.section.localPicksSubtitle')}
      />
      <Rail bleeds gap={12}>
        {picks.map((event) => (
          <View key={event.id} style={styles.pick}>
            <EventPreviewCard
              eventId={event.id}
              title={event.title}
              startTime={event.startTime}
              timeZone={resolveEventTimeZone(event)}
              allDay={event.isAllDay}
              imageUrl={event.image}
              subtitle={joinLine(event.venue.name, getMarketAreaByKey(event.neighborhoodKey)?.displayName)}
              onPress={() => onPressEvent(event)}
            />
          </View>
        ))}
      </Rail>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12 },
  pick: { width: 290 },
});
