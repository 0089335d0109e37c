import {
  type CityMapPageMessage,
  type CityMapPagePayload,
  type CityMapPageSettings,
  GRAPHICS_LOST,
} from '@/domain/map/page/cityPageProtocol';

import { exposeToApp, postToApp } from '../common/bridge';
import { followCovers } from '../common/covers';
import { createProviderMap, describeError, type ProviderMap } from '../common/providerMap';
import { moveCamera, readCamera } from './camera';
import { declutter } from './declutter';
import { checkMarkerGeometry } from './markerGeometry';
import { createCityMarkers } from './markers';
import { createRouteLine } from './routeLine';

declare const PAGE_SETTINGS: CityMapPageSettings;

const post = postToApp<CityMapPageMessage>;
const postError = (error: unknown) => post({ type: 'MAP_ERROR', message: describeError(error) });

function serveApp(map: ProviderMap): void {
  const showMarkers = createCityMarkers(map);
  const showRoute = createRouteLine(map);
  const reportCamera = () =>
    post({ type: 'CAMERA_CHANGED', ...readCamera(map), tilesVisible: map.areTilesLoaded() });
  let isPlaced = false;

  exposeToApp('__applyCityMapPayload', (payload: CityMapPagePayload) => {
    if (!isPlaced) map.jumpTo({ center: payload.center, zoom: payload.zoom });
    isPlaced = true;
    moveCamera(map, payload);
    showMarkers(payload);
    declutter();
    showRoute(payload.route);
    post({ type: 'PINS_RENDERED', pinCount: payload.pins.length + payload.clusters.length });
    if (PAGE_SETTINGS.checksMarkerGeometry) checkMarkerGeometry(map, payload).forEach(post);
  });
  exposeToApp('__zoomBy', (step: number) => map.easeTo({ zoom: map.getZoom() + step, duration: 250 }));

  // A flight that is interrupted by the next one also ends, but at a place that the app never asked for. So report the
  // camera only after the map has stopped.
  map.on('moveend', () => setTimeout(() => isPlaced && !map.isMoving() && reportCamera()));
  followCovers(map, declutter);
  map.on('click', () => post({ type: 'MAP_EMPTY_TAP' }));

  post({ type: 'MAP_GEOJSON', layersReady: true, layerCount: map.getStyle().layers.length });
  post({ type: 'MAP_READY' });
}

async function start(): Promise<void> {
  post({ type: 'MAPBOX_STYLE_LOAD_START' });
  const { center, zoom, pitch } = PAGE_SETTINGS;
  const map = await createProviderMap(PAGE_SETTINGS, {
    projection: 'mercator',
    center,
    zoom,
    pitch,
    // Below zoom level 3, a tilted map shows the area beyond the edge of the world.
    minZoom: pitch > 0 ? 3 : 1,
    maxZoom: 18,
    renderWorldCopies: false,
    dragRotate: false,
    touchPitch: false,
  });
  map.touchZoomRotate.disableRotation();
  map.on('error', ({ error }) => postError(error));
  map.on('webglcontextlost', () => post({ type: 'MAP_ERROR', message: GRAPHICS_LOST }));

  await map.once('style.load');
  post({ type: 'MAPBOX_STYLE_LOADED' });
  serveApp(map);
}

start().catch(postError);
