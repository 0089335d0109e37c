import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { GestureRoot } from '@design/gestures/DraggableSheet';
import { WindowFill } from '@design/layout/WindowFill';
import { AlwaysDark } from '@design/theme/AlwaysDark';

import type { HomeViewProps } from '@/components/home/frame/homeViewPages';
import { MAP_CANVAS_CHROME } from '@/domain/globe/mapVisuals';
import { MAP_OVERLAY_Z_INDEX } from '@/domain/map/mapLayout';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import { useMapDiagnostics } from '@/hooks/map/data/useMapDiagnostics';
import { useMapState } from '@/hooks/map/useMapState';
import { useGlobeClusters } from '@/hooks/map/view/useGlobeClusters';
import { useMapLocation } from '@/hooks/map/view/useMapLocation';
import { useMapRequests } from '@/hooks/map/view/useMapRequests';
import { useMapSelection } from '@/hooks/map/view/useMapSelection';
import { useMapSlider } from '@/hooks/map/view/useMapSlider';
import { MapInView } from '@/hooks/shell/useDismissKeys';
import { markMapPerf } from '@/services/map/mapPerf';

import { MapOverlaysContext } from '../overlays/MapOverlay';
import { useMapOverlays } from '../overlays/useMapOverlays';
import { LocalMapChrome } from './LocalMapChrome';
import { MapControls } from './MapControls';
import { MapFilterSheet } from './MapFilterSheet';
import { MapScreenErrorBoundary } from './MapScreenErrorBoundary';
import { MapSheets } from './MapSheets';
import { MapSurfaces } from './MapSurfaces';
import { WorldMapChrome } from './WorldMapChrome';

export function HomeMapView(props: HomeViewProps) {
  return (
    <MapScreenErrorBoundary>
      <HomeMap {...props} />
    </MapScreenErrorBoundary>
  );
}

function HomeMap({ isActive, onMapScopeChange }: HomeViewProps) {
  const { overlays, frame, coversJson, pageRef, columnRef } = useMapOverlays();
  const map = useMapState(isActive, frame);
  const globe = useGlobeClusters(map, isActive);
  const selection = useMapSelection(map);
  const location = useMapLocation(map);
  const slider = useMapSlider(map);
  const [zoomControls, setZoomControls] = useState<MapZoomControls | null>(null);
  const { zoomLevel } = map.view;

  useMapRequests(map, selection, isActive);
  useMapDiagnostics(map);
  useEffect(() => onMapScopeChange(zoomLevel), [onMapScopeChange, zoomLevel]);
  useEffect(() => {
    if (isActive) markMapPerf('map_screen_focus_at');
  }, [isActive]);

  return (
    <GestureRoot aria-hidden={!isActive} style={styles.map} testID="home-map-view">
      <WindowFill>
        <View ref={pageRef} onLayout={overlays.measure} style={[StyleSheet.absoluteFill, styles.ground]} />
      </WindowFill>
      <AlwaysDark>
        <MapSurfaces
          map={map}
          globe={globe}
          selection={selection}
          isActive={isActive}
          coversJson={coversJson}
          onRegisterZoomControls={setZoomControls}
        />
        <MapOverlaysContext value={overlays}>
          <View ref={columnRef} onLayout={overlays.measure} style={[StyleSheet.absoluteFill, styles.chrome]}>
            {zoomLevel === 'local' ? (
              <LocalMapChrome map={map} />
            ) : (
              <WorldMapChrome map={map} globe={globe} />
            )}
            <MapControls map={map} slider={slider} location={location} zoomControls={zoomControls} />
          </View>
        </MapOverlaysContext>
      </AlwaysDark>
      <MapInView value={isActive}>
        <MapSheets map={map} globe={globe} selection={selection} location={location} slider={slider} />
      </MapInView>
      {isActive && <MapFilterSheet map={map} location={location} />}
    </GestureRoot>
  );
}

const styles = StyleSheet.create({
  map: { flex: 1, overflow: 'hidden', backgroundColor: MAP_CANVAS_CHROME },
  ground: { pointerEvents: 'none' },
  chrome: {
    zIndex: MAP_OVERLAY_Z_INDEX.controls,
    alignItems: 'flex-start',
    gap: 8,
    padding: 16,
    paddingTop: 8,
    pointerEvents: 'box-none',
  },
});
