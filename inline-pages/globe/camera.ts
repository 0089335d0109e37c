import type { GlobeCamera } from '@/domain/globe/globeCamera';
import type { GlobeCameraUpdate } from '@/domain/globe/page/globePageProtocol';

import type { ProviderMap } from '../common/providerMap';
import { measureGlobe } from './atmosphere';

const FLIGHT_MS = 1500;
const ARRIVAL = { turnDegrees: 40, zoomOut: 0.45, duration: 1800 };
/** The share of the page that the sheet of a focused city covers. */
const SHEET_SHARE = 0.36;
/** The height that the app's title and filters cover at the top. The globe is centred in the remaining area. */
const CHROME_HEIGHT = 110;

const paddingFor = (sheetShare: number) => ({
  top: CHROME_HEIGHT,
  right: 0,
  left: 0,
  bottom: window.innerHeight * sheetShare,
});
const easeOut = (progress: number) => 1 - (1 - progress) ** 3;

/**
 * Zooms out until the globe is no wider than the page. At the same zoom level, Mapbox GL draws it a fifth larger than
 * MapLibre.
 */
function fitGlobe(map: ProviderMap, camera: GlobeCamera): GlobeCamera {
  map.jumpTo({ ...camera, padding: paddingFor(0) });
  const excess = measureGlobe(map).diameter / window.innerWidth;
  return { ...camera, zoom: camera.zoom - Math.log2(Math.max(1, excess)) };
}

/** With reduced motion, the provider skips the flights. */
export function createGlobeCamera(map: ProviderMap): (update: GlobeCameraUpdate) => void {
  let last: GlobeCameraUpdate | undefined;
  let wholeGlobe: GlobeCamera | undefined;

  function flyTo(camera: GlobeCamera, sheetShare: number) {
    map.flyTo({ ...camera, padding: paddingFor(sheetShare), duration: FLIGHT_MS });
  }

  function turnIntoView(camera: GlobeCamera) {
    const [lng, lat] = camera.center;
    map.jumpTo({
      center: [lng + ARRIVAL.turnDegrees, lat],
      zoom: camera.zoom - ARRIVAL.zoomOut,
      padding: paddingFor(0),
    });
    map.easeTo({ ...camera, duration: ARRIVAL.duration, easing: easeOut });
  }

  return (update) => {
    wholeGlobe ??= fitGlobe(map, update.resetCamera);
    if (update.focusCamera && update.focusToken !== last?.focusToken) flyTo(update.focusCamera, SHEET_SHARE);
    else if (!last) turnIntoView(wholeGlobe);
    else if (update.resetToken !== last.resetToken) flyTo(wholeGlobe, 0);
    last = update;
  };
}
