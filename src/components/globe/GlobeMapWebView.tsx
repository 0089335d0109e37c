import { memo, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { mapSettings } from '@config/map';
import { WindowFill } from '@design/layout/WindowFill';
import { SkeletonBlock } from '@design/states/SkeletonBlock';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { DEFAULT_GLOBE_CAMERA, type GlobeCamera } from '@/domain/globe/globeCamera';
import { MAP_CANVAS_CHROME } from '@/domain/globe/mapVisuals';
import { toGlobeClusterMarkers, toGlobeLocationPins } from '@/domain/globe/markers/globeMarkers';
import { applyGlobeMarkerUiState, logGlobeUi } from '@/domain/globe/markers/markerUiState';
import {
  type GlobeCameraUpdate,
  type GlobeClusterUpdate,
  isFatalMapboxGlobeError,
  parseGlobePageMessage,
} from '@/domain/globe/page/globePageProtocol';
import type { CountryCluster } from '@/domain/map/clusters/mapClusters';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import { isAllowedMapboxWebViewRequest } from '@/domain/map/page/pageRequests';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { useGlobePage } from '@/hooks/globe/useGlobePage';
import { InlinePage } from '@/platform/media/InlinePage';
import { openSafeExternalUrl } from '@/services/share/externalLinks';

export interface GlobeProps {
  clusters: readonly CountryCluster[];
  locale: string;
  /** The areas that the app's controls cover, as JSON for the page. */
  coversJson?: string;
  locationPins?: readonly MapPin[];
  selectedClusterId?: string | null;
  /** A new value returns the globe to its first view. */
  globeResetToken?: number;
  /** A new value flies to `globeFocusCamera`. */
  globeFocusToken?: number;
  globeFocusCamera?: GlobeCamera | null;
  isGlobeFocused?: boolean;
  onSelectLocationPin?: (pinId: string) => void;
  onRegisterZoomControls?: (controls: MapZoomControls | null) => void;
}

interface GlobeMapWebViewProps extends GlobeProps {
  onSelectCluster: (clusterId: string) => void;
  onGlobeUnavailable?: () => void;
}

const ZOOM_STEP = 0.6;
const NO_PINS: readonly MapPin[] = [];

export const GlobeMapWebView = memo(function GlobeMapWebView({
  clusters,
  locale,
  coversJson = '[]',
  locationPins = NO_PINS,
  selectedClusterId,
  globeResetToken: resetToken = 0,
  globeFocusToken: focusToken = 0,
  globeFocusCamera: focusCamera = null,
  isGlobeFocused = true,
  onSelectCluster,
  onSelectLocationPin,
  onRegisterZoomControls,
  onGlobeUnavailable,
}: GlobeMapWebViewProps) {
  const { t } = useAppTranslation();
  const { page, key, html, isReady, markReady, recover } = useGlobePage(locale, onGlobeUnavailable);

  // Compare the markers as JSON, so that equal markers in a new array aren't sent again.
  const markers = applyGlobeMarkerUiState(toGlobeClusterMarkers(clusters), { selectedClusterId });
  const locations = useMemo(() => toGlobeLocationPins(locationPins), [locationPins]);
  const markersJson = JSON.stringify({ clusters: markers, locations } satisfies GlobeClusterUpdate);
  const camera: GlobeCameraUpdate = {
    resetToken,
    focusToken,
    focusCamera,
    resetCamera: DEFAULT_GLOBE_CAMERA,
  };
  const cameraJson = JSON.stringify(camera);

  const latestMarkers = useRef(markers);
  useEffect(() => {
    latestMarkers.current = markers;
  });

  useEffect(() => {
    if (!isReady) return;
    page.current?.call('__applyGlobeClusterUpdate', markersJson);
    logGlobeUi(latestMarkers.current);
  }, [page, isReady, markersJson]);

  useEffect(() => {
    if (isReady) page.current?.call('__setCovers', coversJson);
  }, [page, isReady, coversJson]);

  useEffect(() => {
    if (isReady) page.current?.call('__applyGlobeCameraUpdate', cameraJson);
  }, [page, isReady, cameraJson]);

  useEffect(() => {
    if (!isGlobeFocused) return undefined;
    const zoomBy = (step: number) => page.current?.call('__zoomBy', String(step));
    onRegisterZoomControls?.({ zoomIn: () => zoomBy(ZOOM_STEP), zoomOut: () => zoomBy(-ZOOM_STEP) });
    return () => onRegisterZoomControls?.(null);
  }, [page, isGlobeFocused, onRegisterZoomControls]);

  function receive(text: string) {
    const message = parseGlobePageMessage(text);
    if (message?.type === 'GLOBE_READY') markReady();
    else if (message?.type === 'CLUSTER_TAPPED') onSelectCluster(message.clusterId);
    else if (message?.type === 'PIN_TAPPED') onSelectLocationPin?.(message.pinId);
    else if (message?.type === 'LINK_TAPPED') void openSafeExternalUrl(message.url);
    else if (message && isFatalMapboxGlobeError(message.message)) recover();
  }

  return (
    <View role="group" aria-label={t('map.globe.a11y')} style={styles.globe}>
      <WindowFill>
        <InlinePage
          key={key}
          ref={page}
          html={html}
          baseUrl={mapSettings.pageBaseUrl}
          title={t('map.globe.a11y')}
          isRequestAllowed={isAllowedMapboxWebViewRequest}
          onMessage={receive}
          onLoadError={recover}
          onProcessGone={recover}
          testID="globe-page"
        />
        {isReady ? null : (
          <View style={styles.cover} testID="globe-map-loading">
            <SkeletonBlock width={280} height={280} borderRadius={140} />
          </View>
        )}
      </WindowFill>
    </View>
  );
});

const styles = StyleSheet.create({
  globe: { flex: 1, backgroundColor: MAP_CANVAS_CHROME },
  cover: {
    position: 'absolute',
    inset: 0,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: MAP_CANVAS_CHROME,
    pointerEvents: 'none',
  },
});
