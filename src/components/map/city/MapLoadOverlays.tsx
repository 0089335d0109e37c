/*
 * Holds two small notices for a map that isn't ready: a banner with a retry button, and a chip
 * that tells that the map is loading. Neither keeps state. The banner reports a press to its
 * parent, which decides what a retry means, and the chip only reflects the count it is given.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAP_FILTER_PILLS_CLEARANCE } from '@/domain/map/mapLayout';

/**
 * The banner has no position of its own, so it sits in the normal layout of a list. The caller's
 * style comes last and can override, which is how CityMapView floats it over the map.
 */
export function MapSlowLoadBanner({
  onRetryMap,
  style,
}: {
  onRetryMap: () => void;
  style?: StyleProp<ViewStyle>;
}) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  return (
    <View accessibilityRole="summary" style={[styles.banner, style]} testID="map-slow-load-banner">
      <Text variant="supporting" color="v3TextSecondary" style={styles.message}>
        {t('map.localFallback.slowLoad')}
      </Text>
      <OvChip compact label={t('a11y.retryMap')} icon="refresh" onPress={onRetryMap} style={styles.retry} />
    </View>
  );
}

/**
 * A count above 0 is named in the text: 12 cached pins give the "placing" message with 12. With 0,
 * or no count, the general loading text is used.
 */
export function MapBootLoadingOverlay({ cachedPinCount = 0 }: { cachedPinCount?: number }) {
  const { t } = useAppTranslation();
  return (
    <View
      role="progressbar"
      aria-label={t('a11y.loadingMap')}
      style={sheet.bootChip}
      testID="map-boot-loading-chip"
    >
      <Text variant="label" color="v3Accent">
        {cachedPinCount > 0
          ? t('map.localFallback.placingScenes', { count: cachedPinCount })
          : t('map.localFallback.loadingNearby')}
      </Text>
    </View>
  );
}

/**
 * The chip lets touches through to what lies below it. Its style is read straight from this sheet,
 * while the banner's goes through useEditionStyles.
 */
const sheet = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 6,
    paddingLeft: 14,
    paddingRight: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: Colors.v3PanelBorder,
    backgroundColor: Colors.v3Panel,
  },
  message: { flex: 1 },
  retry: { alignSelf: 'center' },
  bootChip: {
    position: 'absolute',
    top: MAP_FILTER_PILLS_CLEARANCE + 20,
    alignSelf: 'center',
    paddingVertical: 8,
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: 'rgba(2, 20, 11, 0.92)',
    pointerEvents: 'none',
  },
});
