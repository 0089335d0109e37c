/*
 * Shows the walking route to a place in a panel at the map's bottom, with its name, a summary of
 * distance and time, and two buttons. It holds no state: the target and route come from the map's
 * view state, and leaving the directions or opening another maps app is up to the parent.
 */
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { OvEyebrow } from '@design/text/Eyebrow';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAP_DIRECTIONS_BAR_HEIGHT } from '@/domain/map/mapLayout';
import type { MapDirections } from '@/domain/map/view/mapViewState';
import { formatWalkingRouteSummary } from '@/domain/map/walkingRoute';

import { MapBottomPanel } from './MapBottomPanel';

/**
 * The target and the route are both required, so the bar can be rendered only once a route is
 * there.
 */
type MapDirectionsBarProps = MapDirections & { onDone: () => void; onOpenExternal: () => void };

export function MapDirectionsBar({ target, route, onDone, onOpenExternal }: MapDirectionsBarProps) {
  const { t } = useAppTranslation();
  // The buttons' visible labels are short, so each has a fuller one for screen readers. The
  // place's name is cut to one line to keep the bar low.
  return (
    <MapBottomPanel style={styles.bar} testID="map-directions-bar">
      <View style={styles.summary}>
        <OvEyebrow>{t('home.filters.walking')}</OvEyebrow>
        <Text variant="cardTitle" numberOfLines={1}>
          {target.label}
        </Text>
        <Text variant="label" color="v3Accent">
          {formatWalkingRouteSummary(route.distanceMeters, route.durationSeconds)}
        </Text>
      </View>
      <OvActionButton
        tone="secondary"
        label={t('common.map')}
        accessibilityLabel={t('a11y.openInMaps')}
        onPress={onOpenExternal}
        testID="map-directions-open-external"
      />
      <OvActionButton
        label={t('common.done')}
        accessibilityLabel={t('a11y.doneWithDirections')}
        onPress={onDone}
        testID="map-directions-done"
      />
    </MapBottomPanel>
  );
}

/**
 * The height is a minimum, so larger text can make the bar grow. The summary takes the width that
 * the buttons leave, which makes a long name shorten instead of pushing them out.
 */
const styles = StyleSheet.create({
  bar: {
    minHeight: MAP_DIRECTIONS_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  summary: { flex: 1, gap: 2 },
});
