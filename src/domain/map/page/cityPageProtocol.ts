import { readArray, readNumber, readRecord, type UnknownRecord } from '@/core/values/read';
import type { GlobePinState } from '@/domain/globe/bubbles/pinState';
import type { GlobePulseLevel } from '@/domain/pulse/pulseLabels';

import type { LngLatTuple } from '../mapCoordinates';
import type { MapCameraChange } from '../mapGeometry';
import type { MapLayer } from '../mapLayers';
import type { MapCameraPadding } from '../mapLayout';
import type { MapPinKind, MapPinPulseVisual } from '../pins/mapPin';
import type { MapLinkMessage, MapPageSettings } from './pageHtml';

export type ClusterMarkerScope = 'city_map' | 'country_drill';
export type ClusterMarkerPresentation = 'card' | 'compact' | 'dot';

export type CityMapPinItem = MapPinPulseVisual & {
  id: string;
  lng: number;
  lat: number;
  label: string;
  /** The label for screen readers, set even if the visible label is hidden. */
  name: string;
  showLabel: boolean;
  color: string;
  badge: string | null;
  showBadge: boolean;
  /** The number of scenes in a display group, or 0 for a single pin. */
  sceneCount: number;
  expandOnTap: boolean;
  pinKind: MapPinKind;
  isLive: boolean;
  hasFriends: boolean;
};

export type CityMapClusterItem = {
  id: string;
  lng: number;
  lat: number;
  name: string;
  shortCityName: string;
  badgeCount: number | null;
  countUnit: 'events' | 'spots' | null;
  countUnitLabel: string | null;
  countLabel: string | null;
  energyIcon: string | null;
  sizeTier: 'sm' | 'md' | 'lg';
  pulseLevel: GlobePulseLevel;
  pinState: GlobePinState;
  showLabel: boolean;
  isSelected: boolean;
  animateRing: boolean;
  ringCount: 0 | 1;
  markerPresentation: ClusterMarkerPresentation;
};

export type CityMapPagePayload = {
  layer: MapLayer;
  flyTo: boolean;
  center: LngLatTuple;
  zoom: number;
  cameraPadding: MapCameraPadding | null;
  selectedPinId: string | null;
  flyToSearch: { center: LngLatTuple; padding: MapCameraPadding } | null;
  pins: CityMapPinItem[];
  clusters: CityMapClusterItem[];
  /** Whether the camera shows all clusters. Only used with `flyTo`. */
  framesClusters: boolean;
  route: LngLatTuple[];
  searchedSpot: LngLatTuple | null;
};

export type CityMapPageSettings = MapPageSettings & {
  center: LngLatTuple;
  zoom: number;
  /** In degrees. */
  pitch: number;
  checksMarkerGeometry: boolean;
};

/**
 * The page's error when the system has taken its graphics away. Mapbox GL doesn't draw again after that, so the app
 * reloads the page.
 */
export const GRAPHICS_LOST = 'webgl_context_lost';

/** The app validates each field as untrusted input. */
export type CityMapPageMessage =
  | { type: 'MAPBOX_STYLE_LOAD_START' | 'MAPBOX_STYLE_LOADED' | 'MAP_READY' | 'MAP_EMPTY_TAP' }
  | { type: 'PINS_RENDERED'; pinCount: number }
  | { type: 'MAP_MARKER_LAYOUT_INVALID'; kind: string; layer: MapLayer; nonAbsoluteCount: number }
  | {
      type: 'MAP_MARKER_COLUMN';
      kind: string;
      layer: MapLayer;
      zoom: number;
      count: number;
      projectedSpreadPx: number;
      screenSpreadPx: number;
      distinctLongitudeBands: number;
      sourceLongitudeSpanDegrees: number;
    }
  | { type: 'MAP_GEOJSON'; layersReady: boolean; layerCount: number }
  | { type: 'MAP_ERROR'; message: string }
  | { type: 'PIN_TAPPED'; pinId: string }
  | { type: 'CLUSTER_TAPPED'; clusterId: string }
  | MapLinkMessage
  | ({ type: 'CAMERA_CHANGED'; tilesVisible: boolean } & MapCameraChange);

const readDegrees = (value: unknown) => readNumber(value) ?? NaN;

function readLngLat(value: unknown): LngLatTuple {
  const [lng, lat] = readArray(value);
  return [readDegrees(lng), readDegrees(lat)];
}

/** Null for a report with a missing value, which would otherwise remove all pins from the map. */
export function readCameraChange(message: UnknownRecord): MapCameraChange | null {
  const sides = readRecord(message.bounds);
  const zoom = readNumber(message.zoom) ?? NaN;
  const center = readLngLat(message.center);
  const bounds = {
    north: readDegrees(sides.north),
    south: readDegrees(sides.south),
    east: readDegrees(sides.east),
    west: readDegrees(sides.west),
  };
  const outline = readArray(message.outline).map(readLngLat);
  const isWhole = [zoom, ...center, ...Object.values(bounds), ...outline.flat()].every(Number.isFinite);
  return isWhole ? { zoom, center, bounds, outline } : null;
}

/** A new key reloads the page. */
export function buildCityMapWebViewKey(version: string, retryCount: number, cityName: string): string {
  const slug = cityName
    .trim()
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .slice(0, 48);
  return `mapbox-city-${version}-${slug || 'default'}-${retryCount}`;
}
