import type { LatLng } from '@/core/geo/distance';

const fields = (record: Record<string, unknown>) =>
  Object.entries(record)
    .map(([name, value]) => `${name}=${String(value)}`)
    .join(' ');

const formatPoint = ({ lat, lng }: LatLng) => `{lat:${lat},lng:${lng}}`;

export function logLocalMapRenderAttempt(attempt: {
  cityKey: string;
  backendCityKey: string;
  center: LatLng;
  locationPermission?: string | null;
  usingFallbackCity: boolean;
  eventPins: number;
  spotPins: number;
}): void {
  const line = fields({
    cityKey: attempt.cityKey,
    backendCityKey: attempt.backendCityKey,
    center: formatPoint(attempt.center),
    locationPermission: attempt.locationPermission ?? 'unknown',
    usingFallbackCity: attempt.usingFallbackCity,
    eventPins: attempt.eventPins,
    spotPins: attempt.spotPins,
  });
  console.warn(`[localMap] renderAttempt=true ${line}`);
}

export function logLocalMapRenderError(message: string): void {
  // The provider's errors quote the failed address, which contains the access token.
  console.warn(
    `[MAPBOX] render_error message=${message.replace(/access_token=[^\s&"')]+/g, 'access_token=…')}`,
  );
}

export function logLocalMapFallbackListShown(pinCount: number): void {
  console.warn(`[MAPBOX] fallback_list_shown pinCount=${pinCount}`);
}

export function logMapboxInit(state: {
  tokenReady: boolean;
  enableCityMap: boolean;
  webViewAvailable: boolean;
  pinCount: number;
}): void {
  console.warn(`[MAPBOX] map_mounted ${fields(state)}`);
}

export function logMapboxTokenState(state: { tokenReady: boolean; enableCityMap: boolean }): void {
  if (!state.tokenReady) console.warn(`[MAPBOX] token_missing_or_invalid ${fields(state)}`);
}

export function logMapboxStyleLoaded(): void {
  console.warn('[MAPBOX] map_style_loaded');
}

export function logMapboxLoadTimeout(timeoutMs: number): void {
  console.warn(`[MAPBOX] map_load_timeout timeoutMs=${timeoutMs}`);
}

export function logMapGeoJsonStats(stats: object): void {
  console.warn(`[map-geojson] ${JSON.stringify(stats)}`);
}

export function logLocalMapView(view: object): void {
  console.warn(`[LOCAL_MAP_VIEW] ${JSON.stringify(view)}`);
}

export function logMapDatasetSync(sync: {
  mode: string;
  source: string;
  fetchedEventCount: number;
  fetchedSpotCount: number;
  renderedPointCount: number;
  renderedClusterCount?: number;
  selectedCityKey?: string;
  selectedCoordinates?: LatLng;
}): void {
  const line = fields({
    mode: sync.mode,
    source: sync.source,
    fetchedEvents: sync.fetchedEventCount,
    fetchedSpots: sync.fetchedSpotCount,
    renderedPoints: sync.renderedPointCount,
    renderedClusters: sync.renderedClusterCount ?? 0,
    selectedCityKey: sync.selectedCityKey ?? 'none',
    selectedCoordinates: sync.selectedCoordinates ? formatPoint(sync.selectedCoordinates) : 'none',
  });
  console.warn(`[mapSync] ${line}`);
}
