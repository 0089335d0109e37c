import { StyleSheet, View } from 'react-native';

import { ListRow } from '@design/surfaces/ListRow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { joinLine } from '@/domain/events/labels/displayText';
import { resolveProductionEventTitle } from '@/domain/map/pins/productionPins';
import { formatGoingLine, formatSheetStartTime } from '@/domain/map/sheets/upcomingEvents';
import { useClockTexts } from '@/hooks/shell/useClockTexts';

import { MapSheetActionButton } from './MapSheetActionRow';
import { MapSheetDetailSection } from './MapSheetDetailSection';

type MapPlaceUpcomingSectionProps = {
  events: readonly DiscoveryEvent[];
  onEventPress: (event: DiscoveryEvent) => void;
  onCreateScene: () => void;
  onRequestEvents: () => void;
};

export function MapPlaceUpcomingSection({
  events,
  onEventPress,
  onCreateScene,
  onRequestEvents,
}: MapPlaceUpcomingSectionProps) {
  const { t } = useAppTranslation();
  const { byClock } = useClockTexts();

  return (
    <MapSheetDetailSection title={t('map.placeSections.upcoming')}>
      {events.length > 0 ? (
        <View>
          {events.map((event) => (
            <ListRow
              key={event.id}
              testID={`map-place-upcoming-event-${event.id}`}
              title={resolveProductionEventTitle(event) ?? event.title}
              subtitle={joinLine(
                byClock(() => formatSheetStartTime(event)),
                formatGoingLine(event),
              )}
              onPress={() => onEventPress(event)}
            />
          ))}
        </View>
      ) : (
        <View testID="map-place-upcoming-empty" style={styles.empty}>
          <Text variant="body" color="v3TextSecondary">
            {t('map.placeSections.emptyTitle')} {t('map.placeSections.emptyBody')}
          </Text>
          <MapSheetActionButton
            variant="primary"
            label={t('map.placeSections.createScene')}
            testID="map-place-create-scene-cta"
            onPress={onCreateScene}
          />
          <MapSheetActionButton
            label={t('map.placeSections.requestEvent')}
            testID="map-place-request-events-cta"
            onPress={onRequestEvents}
          />
        </View>
      )}
    </MapSheetDetailSection>
  );
}

const styles = StyleSheet.create({ empty: { alignItems: 'flex-start', gap: 10 } });
