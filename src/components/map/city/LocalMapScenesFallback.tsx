/*
 * Lists the pins and clusters as rows when the map can't be shown, under a grid and a banner that
 * offers a retry. Both kinds of marker are turned into one row shape, so a single FlatList can
 * draw them. A press goes back through the same callbacks that the map uses: a pin passes its id,
 * a cluster passes itself. With no rows, the result depends on whether loading the scenes failed.
 */
import { useEffect } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import type { IconName } from '@design/media/Icon';
import { EmptyState } from '@design/states/EmptyState';
import { ListRow } from '@design/surfaces/ListRow';
import { OvEyebrow } from '@design/text/Eyebrow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { joinLine } from '@/domain/events/labels/displayText';
import { localizeCityCluster, localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { MAP_FILTER_PILLS_CLEARANCE } from '@/domain/map/mapLayout';
import { logLocalMapFallbackListShown } from '@/domain/map/mapLog';

import type { CityMapProps } from './cityMapProps';
import { MapGrid } from './MapGrid';
import { MapSlowLoadBanner } from './MapLoadOverlays';

type LocalMapScenesFallbackProps = Pick<
  CityMapProps,
  'cityName' | 'pins' | 'clusters' | 'haveScenesFailed' | 'onSelectPin' | 'onSelectCluster'
> & {
  onRetryMap: () => void;
};

/**
 * FlatList uses the id as the key by default, so ids must be unique across pins and clusters
 * together. The other fields are passed on to ListRow as its props.
 */
type Row = { id: string; title: string; subtitle: string; icon: IconName; onPress: () => void };

export function LocalMapScenesFallback({
  cityName,
  pins,
  clusters,
  haveScenesFailed,
  onSelectPin,
  onSelectCluster,
  onRetryMap,
}: LocalMapScenesFallbackProps) {
  const { t } = useAppTranslation();
  // Logs on mount and again when the number of pins changes. Clusters aren't counted.
  useEffect(() => logLocalMapFallbackListShown(pins.length), [pins.length]);

  // A count of 0 gives null, so the row doesn't announce zero events.
  const eventCount = (count: number) => (count > 0 ? t('map.localFallback.venueEvents', { count }) : null);
  // Pins come first and clusters after them, each in the order received. A pin's subtitle joins
  // its city and its event count, while a cluster's has just the count, because its title is
  // already the city.
  const rows = [
    ...pins.map((pin): Row => ({
      id: pin.id,
      title: pin.venueName,
      subtitle: joinLine(
        localizeStoredCityName(pin.cityName, pin.cityKey, t),
        eventCount(pin.venueEventCount),
      ),
      icon: 'location-outline',
      onPress: () => onSelectPin(pin.id),
    })),
    ...clusters.map((cluster): Row => ({
      id: cluster.id,
      title: localizeCityCluster(cluster, t).name,
      subtitle: joinLine(eventCount(cluster.eventCount)),
      icon: 'business-outline',
      // The callback is optional. Without it, the row still shows but a press does nothing.
      onPress: () => onSelectCluster?.(cluster),
    })),
  ];

  // Here the bare grid is shown, without the retry banner. The empty state further down is thus
  // kept for a load that didn't fail.
  if (haveScenesFailed && rows.length === 0) return <MapGrid />;
  // The grid fills its parent absolutely, so it needs the shell around it. The shell takes its
  // height from its padding and the banner, and the grid lies behind both.
  return (
    <View
      aria-label={t('map.localFallback.nearbyScenesA11y', { city: cityName })}
      style={styles.list}
      testID="map-local-fallback"
    >
      <View style={styles.shell}>
        <MapGrid />
        <MapSlowLoadBanner onRetryMap={onRetryMap} />
      </View>
      <FlatList
        data={rows}
        renderItem={({ item: { id, ...row } }) => <ListRow {...row} testID={`map-row-${id}`} />}
        initialNumToRender={8}
        maxToRenderPerBatch={6}
        updateCellsBatchingPeriod={40}
        windowSize={9}
        contentContainerStyle={styles.rows}
        ListHeaderComponent={
          rows.length > 0 ? (
            <OvEyebrow>{t('map.localFallback.nearbyScenes', { count: rows.length })}</OvEyebrow>
          ) : null
        }
        ListEmptyComponent={
          <EmptyState
            title={t('map.localFallback.emptyTitle', { city: cityName })}
            body={t('map.localFallback.emptyBody')}
            testID="map-local-empty-state"
          />
        }
      />
    </View>
  );
}

/**
 * The top padding keeps the banner 20 below the space kept for the filter pills. The bottom
 * padding lets the last row scroll up clear of the lower edge.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  shell: { padding: 16, paddingTop: MAP_FILTER_PILLS_CLEARANCE + 20 },
  rows: { padding: 16, paddingBottom: 96 },
});
