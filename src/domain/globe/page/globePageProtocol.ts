import { parseJson, readRecord, readString } from '@/core/values/read';
import type { MapLinkMessage, MapPageSettings } from '@/domain/map/page/pageHtml';

import type { GlobeCamera } from '../globeCamera';
import type { GlobeDayNightPhase } from '../localEvening';
import type { GlobeLocationPin } from '../markers/globeMarkers';
import type { PresentedGlobeMarker } from '../markers/markerUiState';

export type GlobePageSettings = MapPageSettings & { camera: GlobeCamera; phase: GlobeDayNightPhase };

export type GlobeClusterUpdate = { clusters: PresentedGlobeMarker[]; locations: GlobeLocationPin[] };

/** The page moves the camera when a token differs from the last one that it received. */
export type GlobeCameraUpdate = {
  resetToken: number;
  focusToken: number;
  focusCamera: GlobeCamera | null;
  resetCamera: GlobeCamera;
};

export type GlobePageMessage =
  | { type: 'GLOBE_READY' }
  | { type: 'GLOBE_ERROR'; message: string }
  | { type: 'CLUSTER_TAPPED'; clusterId: string }
  | { type: 'PIN_TAPPED'; pinId: string }
  | MapLinkMessage;

// The globe still works if only a tile or a font failed to load.
const FATAL_ERROR =
  /webgl|context lost|token|unauthori[sz]ed|forbidden|\b40[13]\b|webview_load_error|globe_start_failed/i;

export function isFatalMapboxGlobeError(message: string): boolean {
  // The error of a missing tile quotes the tile's address, which contains the access token.
  return FATAL_ERROR.test(message.replace(/https?:\S+/g, ''));
}

export function parseGlobePageMessage(text: string): GlobePageMessage | null {
  const { type, ...fields } = readRecord(parseJson(text)) ?? {};
  const clusterId = readString(fields.clusterId);
  const pinId = readString(fields.pinId);

  if (type === 'GLOBE_READY') return { type };
  if (type === 'GLOBE_ERROR') return { type, message: readString(fields.message) ?? 'mapbox_globe_error' };
  if (type === 'CLUSTER_TAPPED' && clusterId) return { type, clusterId };
  if (type === 'LINK_TAPPED') return { type, url: readString(fields.url) ?? '' };
  return type === 'PIN_TAPPED' && pinId ? { type, pinId } : null;
}
