/*
 * Runs the Mapbox page in a web view and keeps it up to date with the props. The first render
 * builds the HTML with the starting camera. From then on, effects call functions in the page, but
 * only while it accepts payloads and the map has focus. Markers and camera travel together in one
 * JSON payload, while the covered areas and the zoom buttons have their own calls. Messages and
 * load errors from the page go to useCityMapPage, which also tells when the page is ready.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { mapSettings } from '@config/map';
import { useResponsive } from '@design/layout/useResponsive';
import { WindowFill } from '@design/layout/WindowFill';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CAMERA_PITCH } from '@/domain/map/camera/busiestView';
import { computeCityMapFitRegion } from '@/domain/map/camera/cameraRegions';
import { type LngLatTuple, toMapboxPinCoordinate } from '@/domain/map/mapCoordinates';
import { resolveMarkerDisplayZoom } from '@/domain/map/mapGeometry';
import {
  type MapCameraPadding,
  resolveMapCameraPaddingForCountryDrill,
  resolveMapCameraPaddingForDirections,
  resolveMapCameraPaddingForSheet,
} from '@/domain/map/mapLayout';
import { CITY_PAGE_SOURCE } from '@/domain/map/page/cityPage.generated';
import type { CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';
import { buildMapPageHtml } from '@/domain/map/page/pageHtml';
import { isAllowedMapboxWebViewRequest } from '@/domain/map/page/pageRequests';
import { useCityMapPage } from '@/hooks/map/useCityMapPage';
import { InlinePage } from '@/platform/media/InlinePage';
import type { InlinePageHandle } from '@/platform/media/inlinePageTypes';

import type { CityMapProps } from './cityMapProps';
import { MapBootLoadingOverlay } from './MapLoadOverlays';
import { type CityMapContent, useCityMapContent } from './useCityMapContent';

type MapboxCityMapWebViewProps = CityMapProps & {
  onMapReady: () => void;
  onMapRenderError: (message: string) => void;
  onLoadTimeout: () => void;
  onWebViewProcessGone: () => void;
};

const ZOOM_STEP = 1;

/**
 * A route wins over the country view, so directions keep their own padding even there. An empty
 * route counts as none.
 */
function resolveFlyPadding({ routeCoordinates, clusterMarkerScope }: CityMapProps): MapCameraPadding | null {
  if (routeCoordinates?.length) return resolveMapCameraPaddingForDirections();
  return clusterMarkerScope === 'country_drill' ? resolveMapCameraPaddingForCountryDrill() : null;
}

/** The page is built once. Later changes of markers and camera are sent to it as messages. */
export function MapboxCityMapWebView(props: MapboxCityMapWebViewProps) {
  const { cameraFlyToken = 0, searchFlyTarget, isMapFocused, coversJson, onRegisterZoomControls } = props;
  const { t } = useAppTranslation();
  const { height } = useResponsive();
  const page = useRef<InlinePageHandle>(null);
  const { acceptsPayload, onMessage, onLoadError } = useCityMapPage(props);
  // Every effect below waits for this and depends on it. When the map gets focus again, they all
  // run once more, so the page catches up on what changed meanwhile.
  const isListening = acceptsPayload && isMapFocused;

  // A region from the parent comes first, then the initial one, and only then one computed to fit
  // the pins.
  const region = props.cameraRegion ?? props.initialRegion ?? computeCityMapFitRegion(props.pins);
  const center: LngLatTuple = [region.longitude, region.latitude];
  // The world is 360 degrees wide at zoom 0, and each level halves the span. With deltas of 22.5
  // and 45 the larger one counts: 360 / 45 = 8, and log2(8) = 3. Taking the smaller delta would
  // cut off the wider side.
  const regionZoom = Math.log2(360 / Math.max(region.latitudeDelta, region.longitudeDelta));
  const content = useCityMapContent(props, resolveMarkerDisplayZoom(region, props.markerDisplayZoom));

  // The initialiser runs on the first render only, so a later locale or style wouldn't reach this
  // HTML. CityMapView puts the locale in the key for that reason, which mounts a new page.
  const [html] = useState(() =>
    buildMapPageHtml(CITY_PAGE_SOURCE, {
      styleUrl: mapSettings.cityStyleUrl,
      language: props.locale,
      center,
      zoom: regionZoom,
      // Show a whole country from straight above. A tilted camera would crowd its cities into one row.
      pitch: props.clusterMarkerScope === 'country_drill' ? 0 : CAMERA_PITCH,
      checksMarkerGeometry: mapSettings.mapMarkerGeometryQa,
    }),
  );

  // Kept in a ref because it must outlive renders without causing one. It starts as null, which no
  // token equals, so the first payload always moves the camera.
  const flownToken = useRef<number | null>(null);
  const send = useEffectEvent((shown: CityMapContent, flyToken: number) => {
    // With token 0, the first payload flies and later marker changes don't. Token 1 then flies
    // once. Without this check, each marker update would pull the camera away from where the
    // member had moved it.
    const flyTo = flownToken.current !== flyToken;
    flownToken.current = flyToken;
    const payload: CityMapPagePayload = {
      ...shown,
      flyTo,
      center,
      zoom: regionZoom,
      cameraPadding: flyTo ? resolveFlyPadding(props) : null,
      flyToSearch:
        flyTo && searchFlyTarget
          ? {
              center: toMapboxPinCoordinate(searchFlyTarget),
              padding: resolveMapCameraPaddingForSheet(height),
            }
          : null,
    };
    page.current?.call('__applyCityMapPayload', JSON.stringify(payload));
  });
  // The region isn't a dependency, so a new region alone doesn't start this effect. The effect
  // event reads the latest region and adds it to the next payload.
  useEffect(() => {
    if (isListening) send(content, cameraFlyToken);
  }, [isListening, content, cameraFlyToken]);

  // Separate from the payload, so that a control which opens or closes doesn't send all the
  // markers again.
  useEffect(() => {
    if (isListening) page.current?.call('__setCovers', coversJson);
  }, [isListening, coversJson]);

  // The parent holds zoom controls only while the page listens. The cleanup hands back null, so it
  // can't keep controls for a page that has lost focus or gone.
  useEffect(() => {
    if (!isListening || !onRegisterZoomControls) return undefined;
    // The page handle is read at the press and not at registration, so the controls use whichever
    // page is mounted then.
    const zoomBy = (levels: number) => () => page.current?.call('__zoomBy', String(levels));
    onRegisterZoomControls({ zoomIn: zoomBy(ZOOM_STEP), zoomOut: zoomBy(-ZOOM_STEP) });
    return () => onRegisterZoomControls(null);
  }, [isListening, onRegisterZoomControls]);

  // The loading chip depends on the page alone and not on focus, so an unfocused map that is ready
  // doesn't show it.
  return (
    <>
      <WindowFill>
        <InlinePage
          ref={page}
          html={html}
          baseUrl={mapSettings.pageBaseUrl}
          title={t('home.map.pageTitle')}
          isRequestAllowed={isAllowedMapboxWebViewRequest}
          onMessage={onMessage}
          onLoadError={onLoadError}
          onProcessGone={props.onWebViewProcessGone}
          testID={props.testID}
        />
      </WindowFill>
      {!acceptsPayload && <MapBootLoadingOverlay cachedPinCount={props.cachedPinCount} />}
    </>
  );
}
