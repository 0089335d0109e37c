import { type ReactNode, useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { Inert } from '@design/layout/Inert';
import { animateTo } from '@design/motion/animateTo';
import { translateKnownCopy } from '@i18n/knownCopy';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { GlobeMapView } from '@/components/globe/GlobeMapView';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import type { MapPin } from '@/domain/map/pins/mapPin';
import type { MapState } from '@/hooks/map/useMapState';
import type { GlobeClusters } from '@/hooks/map/view/useGlobeClusters';
import type { MapSelection } from '@/hooks/map/view/useMapSelection';

import { CityMapView } from '../city/CityMapView';

type MapSurfacesProps = {
  map: MapState;
  globe: GlobeClusters;
  selection: MapSelection;
  isActive: boolean;
  /** The areas that the app's controls cover, as JSON for the map pages. */
  coversJson: string;
  onRegisterZoomControls: (controls: MapZoomControls | null) => void;
};

const FADE_MS = 260;
const NO_PINS: MapPin[] = [];

/** Mounts its content when it is first shown, and then keeps it, so that returning to it loads nothing. */
function Surface({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const [wasShown, setWasShown] = useState(isShown);
  const [opacity] = useState(() => new Animated.Value(0));
  if (isShown && !wasShown) setWasShown(true);

  useEffect(() => {
    if (isShown) animateTo(opacity, 1, FADE_MS).start();
    else opacity.setValue(0);
  }, [isShown, opacity]);

  return (
    <Animated.View
      aria-hidden={!isShown}
      style={[StyleSheet.absoluteFill, { opacity }, !isShown && styles.hidden]}
    >
      <Inert when={!isShown}>{wasShown && children}</Inert>
    </Animated.View>
  );
}

export function MapSurfaces({
  map,
  globe,
  selection,
  isActive,
  coversJson,
  onRegisterZoomControls,
}: MapSurfacesProps) {
  const { t, language } = useAppTranslation();
  const { view, anchor } = map;
  const { drilledCountry, drillTarget } = view;
  const drilledCity =
    drillTarget && localizeStoredCityName(drillTarget.cityName, drillTarget.backendCityKey, t);
  const isLocal = view.zoomLevel === 'local';
  const showsGlobe = !isLocal && !drilledCountry;
  const common = {
    locale: language,
    coversJson,
    selectedClusterId: (view.selectedCity ?? view.previewedCountry)?.id ?? null,
    onSelectCluster: selection.onSelectCluster,
    onRegisterZoomControls,
  };
  const flat = {
    ...common,
    cameraRegion: view.cameraRegion,
    cameraFlyToken: view.cameraFlyToken,
    onSelectPin: selection.onSelectPin,
    onEmptyMapTap: selection.onEmptyMapTap,
  };

  return (
    <>
      <Surface isShown={isLocal && anchor.hydrated}>
        <CityMapView
          {...flat}
          cityName={anchor.cityName || t('home.map.mapTitle')}
          shownCityName={drilledCity || anchor.cityLabel || t('home.map.mapTitle')}
          pins={map.pins}
          clusters={map.clusters}
          mapLayer={map.mapLayer}
          markerDisplayZoom={map.zoom}
          showPinLabels
          cachedPinCount={map.composed.cityPins.length}
          haveScenesFailed={map.status === 'error'}
          selectedPinId={map.selectedPinId}
          searchFlyTarget={view.searchFlyTarget}
          initialRegion={map.localRegion}
          routeCoordinates={view.directions?.route.coordinates}
          isMapFocused={isActive && isLocal}
          onCameraChange={isLocal ? selection.onCameraChange : undefined}
          testID="city-map"
        />
      </Surface>
      <Surface isShown={showsGlobe}>
        <GlobeMapView
          {...common}
          clusters={globe.layer.clusters}
          globeResetToken={view.globeResetToken}
          globeFocusToken={view.globeFocusToken}
          globeFocusCamera={view.globeFocusCamera}
          isGlobeFocused={isActive && showsGlobe}
        />
      </Surface>
      <Surface isShown={drilledCountry !== null}>
        {drilledCountry && (
          <CityMapView
            {...flat}
            cityName={drilledCountry.name}
            shownCityName={translateKnownCopy(drilledCountry.name, t)}
            pins={NO_PINS}
            clusters={globe.countryCities}
            clusterMarkerScope="country_drill"
            mapLayer="host_city_clusters"
            isMapFocused={isActive}
            testID="country-map"
          />
        )}
      </Surface>
    </>
  );
}

const styles = StyleSheet.create({
  // Removes the map from the layout as well. Otherwise, a browser's Tab key would still reach its markers.
  hidden: { display: 'none' },
});
