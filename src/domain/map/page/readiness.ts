import { imageSettings } from '@config/images';

export type MapReadinessState = { notified: boolean; pinsSyncedOnReady: boolean };
export type MapReadinessSignal =
  | 'MAPBOX_STYLE_LOADED'
  | 'MAP_READY'
  | 'MAP_GEOJSON_LAYERS_READY'
  | 'TILES_VISIBLE';

export const NOT_READY: MapReadinessState = { notified: false, pinsSyncedOnReady: false };

const HARD_FAILURES = [
  'webview_load_error',
  'mapbox_token_missing',
  'missing_mapbox_token',
  'geojson_set_data_failed',
];

export function nextMapReadinessHandshake(state: MapReadinessState, signal: MapReadinessSignal) {
  const isMapReady = signal === 'MAP_READY';
  return {
    next: { notified: true, pinsSyncedOnReady: state.pinsSyncedOnReady || isMapReady },
    announceReady: !state.notified,
    syncPins: isMapReady && !state.pinsSyncedOnReady,
  };
}

export function reopenMapReadinessAfterError(state: MapReadinessState): MapReadinessState {
  return { ...state, notified: false };
}

/** After a hard failure, the map is unusable. A missing tile or an outdated feature is not a hard failure. */
export function isHardMapboxRenderFailure(message: string): boolean {
  if (HARD_FAILURES.includes(message.trim())) return true;

  const mentions = (...words: string[]) => words.every((word) => message.toLowerCase().includes(word));
  if (mentions('feature-state') || mentions('load failed', imageSettings.mapboxDomain)) return false;
  return mentions('unauthorized') || mentions('invalid token') || mentions('missing', 'token');
}
