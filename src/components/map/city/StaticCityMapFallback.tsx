/*
 * Fills the map's place with a grid, the city's name and a message on why there is no map. The
 * reason it receives picks the texts and changes nothing else.
 */
import { StyleSheet, View } from 'react-native';

import { Icon } from '@design/media/Icon';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MapGrid } from './MapGrid';

/**
 * Each value is a part of the translation keys, so a new reason needs both a title and a subtitle
 * text under that name.
 */
type StaticMapFallbackReason = 'no-pins' | 'mapbox-token-missing' | 'mapbox-unavailable';

export function StaticCityMapFallback({
  cityName,
  reason,
}: {
  cityName: string;
  reason: StaticMapFallbackReason;
}) {
  const { t } = useAppTranslation();
  // The grid is positioned absolutely. It therefore takes no part in the centring, and as the
  // first child it is painted behind the icon and texts.
  return (
    <View style={styles.card} testID="map-static-fallback">
      <MapGrid />
      <Icon name="location" size={44} color="v3Accent" />
      <Text variant="sectionHeading">{cityName}</Text>
      <Text variant="cardTitle">{t(`map.staticFallback.${reason}.title`)}</Text>
      <Text variant="supporting" color="v3TextSecondary" style={styles.subtitle}>
        {t(`map.staticFallback.${reason}.subtitle`)}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  subtitle: { maxWidth: 260, textAlign: 'center' },
});
