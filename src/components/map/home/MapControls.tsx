import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import { switchScope } from '@/domain/map/view/worldSteps';
import type { MapState } from '@/hooks/map/useMapState';
import type { MapLocation } from '@/hooks/map/view/useMapLocation';
import type { MapSlider } from '@/hooks/map/view/useMapSlider';

import { GpsButton, MapButton, MapZoomButtons } from '../controls/MapButtons';
import { MapWorldModeToggle } from '../controls/MapWorldModeToggle';
import { MapOverlay, useIsMapLow } from '../overlays/MapOverlay';

type MapControlsProps = {
  map: MapState;
  slider: MapSlider;
  location: MapLocation;
  zoomControls: MapZoomControls | null;
};

export function MapControls({
  map: { view, step, scope },
  slider,
  location,
  zoomControls,
}: MapControlsProps) {
  const { t } = useAppTranslation();
  const isLow = useIsMapLow();
  const { pinSheet, selectedCity, previewedCountry, externalPlace, directions } = view;
  if (pinSheet || selectedCity || previewedCountry || externalPlace || directions || slider.event)
    return null;

  const isLocal = view.zoomLevel === 'local';

  return (
    <View style={[styles.row, isLow && styles.lowRow]}>
      <MapWorldModeToggle
        isWorld={!isLocal}
        cityLabel={localizeStoredCityName(scope.cityName, scope.backendCityKey, t) || t('home.map.mapTitle')}
        onSelectLocal={() => step(switchScope(view, 'local'))}
        onSelectWorld={() => step(switchScope(view, 'global'))}
      />
      <MapOverlay style={[styles.buttons, isLow && styles.lowButtons]}>
        {zoomControls && <MapZoomButtons onZoomIn={zoomControls.zoomIn} onZoomOut={zoomControls.zoomOut} />}
        {isLocal && zoomControls && slider.canOpen && (
          <MapButton icon="albums-outline" label={t('home.map.browseEvents')} onPress={slider.open} />
        )}
        <GpsButton onPress={() => void location.nearMe()} />
      </MapOverlay>
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the map provider's credits.
  row: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 32,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    gap: 12,
    pointerEvents: 'box-none',
  },
  // A low map (see `isLowMap`) is wider than the app's column, so the credits are beside this row and not below it.
  lowRow: { bottom: 8 },
  buttons: { gap: 8, pointerEvents: 'box-none' },
  lowButtons: { flexDirection: 'row' },
});
