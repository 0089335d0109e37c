import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { mapSettings } from '@config/map';
import { OvChip } from '@design/buttons/OvChip';
import { Notice } from '@design/states/Notice';
import { AlwaysDark } from '@design/theme/AlwaysDark';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { MAP_DARK_STYLE } from '@/domain/globe/mapVisuals';
import type { CountryCluster } from '@/domain/map/clusters/mapClusters';

import { CityClusterMarkers } from './CityClusterMarkers';
import { GlobeMapWebView, type GlobeProps } from './GlobeMapWebView';

interface GlobeMapViewProps extends GlobeProps {
  onSelectCluster: (cluster: CountryCluster) => void;
}

/** Leaves space for the title and the layer chips, which cover the top of this view. */
const CHROME_HEIGHT = 124;

export function GlobeMapView({ onSelectCluster, ...props }: GlobeMapViewProps) {
  const { t } = useAppTranslation();
  const { clusters } = props;
  const [globeUnavailable, setGlobeUnavailable] = useState(false);
  const giveUp = useCallback(() => setGlobeUnavailable(true), []);
  const selectById = useCallback(
    (clusterId: string) => {
      const cluster = clusters.find(({ id }) => id === clusterId);
      if (cluster) onSelectCluster(cluster);
    },
    [clusters, onSelectCluster],
  );

  if (mapSettings.hasMapboxToken && !globeUnavailable) {
    return <GlobeMapWebView {...props} onSelectCluster={selectById} onGlobeUnavailable={giveUp} />;
  }

  return (
    <AlwaysDark>
      <View style={styles.fallback} testID="globe-two-dimensional-fallback">
        {mapSettings.hasMapboxToken ? (
          <OvChip
            icon="refresh"
            label={t('home.map.retry3DGlobe')}
            onPress={() => setGlobeUnavailable(false)}
            style={styles.retry}
            testID="globe-retry-three-d"
          />
        ) : (
          <Notice
            tone="info"
            message={t('home.map.globeProviderUnavailable')}
            style={styles.notice}
            testID="globe-mapbox-token-missing"
          />
        )}
        <CityClusterMarkers clusters={clusters} onSelectCluster={onSelectCluster} />
      </View>
    </AlwaysDark>
  );
}

const styles = StyleSheet.create({
  fallback: { flex: 1, paddingTop: CHROME_HEIGHT, backgroundColor: MAP_DARK_STYLE.background },
  notice: { marginHorizontal: Spacing.screenPadding },
  // Not at the bottom, where the map's controls would cover it.
  retry: { alignSelf: 'flex-end', marginHorizontal: Spacing.screenPadding },
});
