import type {
  GlobeCameraUpdate,
  GlobeClusterUpdate,
  GlobePageMessage,
  GlobePageSettings,
} from '@/domain/globe/page/globePageProtocol';

import { exposeToApp, postToApp } from '../common/bridge';
import { createProviderMap, describeError } from '../common/providerMap';
import { drawAtmosphere, drawStars } from './atmosphere';
import { createGlobeCamera } from './camera';
import { drawGraticule } from './graticule';
import { createGlobeMarkers } from './markers';
import './globe.css';

declare const PAGE_SETTINGS: GlobePageSettings;

const LAND_WAIT_MS = 4000;

const post = postToApp<GlobePageMessage>;
const postError = (message: string) => post({ type: 'GLOBE_ERROR', message });

async function start(): Promise<void> {
  const { camera, phase } = PAGE_SETTINGS;
  drawStars(phase);

  const map = await createProviderMap(PAGE_SETTINGS, {
    projection: 'globe',
    ...camera,
    minZoom: 0.4,
    maxZoom: 7,
    dragRotate: false,
    touchPitch: false,
  });
  map.touchZoomRotate.disableRotation();
  map.on('error', ({ error }) => postError(describeError(error)));
  map.on('webglcontextlost', () => postError('webgl context lost'));

  await map.once('style.load');
  drawGraticule(map);
  drawAtmosphere(map);
  // Wait for the continents before the globe appears, but not so long that slow tiles delay the markers.
  await Promise.race([map.once('load'), new Promise((resolve) => setTimeout(resolve, LAND_WAIT_MS))]);

  exposeToApp<GlobeClusterUpdate>('__applyGlobeClusterUpdate', createGlobeMarkers(map));
  exposeToApp<GlobeCameraUpdate>('__applyGlobeCameraUpdate', createGlobeCamera(map));
  exposeToApp('__zoomBy', (step: number) => map.easeTo({ zoom: map.getZoom() + step, duration: 300 }));
  post({ type: 'GLOBE_READY' });
}

start().catch((error: unknown) => postError(`globe_start_failed: ${describeError(error)}`));
