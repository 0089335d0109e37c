/*
 * Draws country clusters on a flat map as pills that can be pressed. layOutFlatMarkers divides the
 * clusters into those that have space for a pill and those that are too crowded. The crowded ones
 * appear twice, as a small dot at their position and as a pill in the wrapped list below the map.
 * Both kinds of pill use MarkerPill and report the cluster through onSelectCluster.
 */
import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAP_DARK_STYLE, MAP_GLOBE_VISUAL } from '@/domain/globe/mapVisuals';
import { FLAT_PILL, type FlatMarker, layOutFlatMarkers } from '@/domain/globe/markers/flatMapLayout';
import type { CountryCluster } from '@/domain/map/clusters/mapClusters';

interface CityClusterMarkersProps {
  clusters: readonly CountryCluster[];
  onSelectCluster: (cluster: CountryCluster) => void;
}

/**
 * Moves a pill up and to the left of its point, so that the point lies just inside the corner. A
 * marker at x 120 and y 60 gets a pill at left 110 and top 50.
 */
const PILL_OFFSET = 10;
const DOT_SIZE = 4;

/** Clusters without enough space on the map are listed below it, so that they can be selected too. */
export function CityClusterMarkers({ clusters, onSelectCluster }: CityClusterMarkersProps) {
  useAppTranslation();
  const window = useResponsive();
  // An estimate for the first render only. onLayout then stores the measured size of the map view,
  // and the markers are laid out again for it.
  const [size, setSize] = useState({ width: window.width, height: window.height * 0.55 });
  // Runs on every render, so a new set of clusters or a new size can move a cluster from the map
  // to the list or back.
  const { placed, crowded } = layOutFlatMarkers(clusters, size);

  // The dots are drawn before the pills, so a pill that overlaps a dot covers it.
  return (
    <ScrollView>
      <View
        style={[styles.map, { height: Math.min(window.width / 2, window.height / 5) }]}
        onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      >
        {crowded.map(({ cluster, x, y }) => (
          <View key={cluster.id} style={[styles.dot, { left: x, top: y }]} />
        ))}
        {placed.map((marker) => (
          <MarkerPill
            key={marker.cluster.id}
            marker={marker}
            onSelect={onSelectCluster}
            style={{ position: 'absolute', left: marker.x - PILL_OFFSET, top: marker.y - PILL_OFFSET }}
          />
        ))}
      </View>
      <View style={styles.pills}>
        {crowded.map((marker) => (
          <MarkerPill key={marker.cluster.id} marker={marker} onSelect={onSelectCluster} />
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Used with an absolute position on the map and without a style in the list, where the row places
 * it. An empty count is left out of both the visible text and the accessibility label, so the
 * label does not end in a comma.
 */
function MarkerPill({
  marker: { cluster, name, countText },
  onSelect,
  style,
}: {
  marker: FlatMarker;
  onSelect: (cluster: CountryCluster) => void;
  style?: StyleProp<ViewStyle>;
}) {
  return (
    <Touchable
      accessibilityLabel={[name, countText].filter(Boolean).join(', ')}
      onPress={() => onSelect(cluster)}
      style={[styles.pill, style]}
    >
      <Text variant="tabLabel" color="v3PhotoText" numberOfLines={1}>
        {name}
      </Text>
      {countText ? (
        <Text variant="metadata" color="v3PhotoAccent" numberOfLines={2}>
          {countText}
        </Text>
      ) : null}
    </Touchable>
  );
}

/**
 * The pill takes its size from FLAT_PILL, which comes from the layout module. The width is an
 * upper limit and the height a lower one, so longer text wraps or is cut instead of widening the
 * pill.
 */
const styles = StyleSheet.create({
  map: { marginVertical: 12, backgroundColor: MAP_GLOBE_VISUAL.background },
  dot: {
    position: 'absolute',
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    backgroundColor: Colors.v3PhotoAccent,
  },
  pills: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: Spacing.screenPadding,
    paddingBottom: 96,
  },
  pill: {
    justifyContent: 'center',
    maxWidth: FLAT_PILL.width,
    minHeight: FLAT_PILL.height,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: MAP_GLOBE_VISUAL.adminLine,
    backgroundColor: MAP_DARK_STYLE.background,
  },
});
