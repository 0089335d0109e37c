import type { LatLng } from '@/core/geo/distance';

import {
  isPinCoordinateInMapBounds,
  type MapBounds,
  type MapCameraChange,
  type MapRegion,
} from './mapGeometry';

export type MapCameraPadding = { top: number; bottom: number; left: number; right: number };

/** In points from the top left corner of the map's page. */
export type MapBox = { left: number; top: number; right: number; bottom: number };
/** In a wide window, the map's page extends beyond the app's column. */
export type MapFrame = { page: { width: number; height: number }; column: MapBox };

export const MAP_OVERLAY_Z_INDEX = {
  controls: 12,
  filterPills: 14,
  bottomSheet: 20,
  cityPulseSheet: 30,
} as const;
/** The height of the filters at the top of the map, and their height including the caption below them. */
export const MAP_FILTER_PILLS_HEIGHT = 48;
export const MAP_FILTER_PILLS_CLEARANCE = 92;
/** On a map with less height than this, a column of buttons would overlap the caption. */
const MIN_HEIGHT_FOR_COLUMN = 350;
export const MAP_DIRECTIONS_BAR_HEIGHT = 108;

/**
 * Whether the map is a low strip, as in a phone's browser in landscape. Its buttons then form one row, without a
 * caption.
 */
export function isLowMap({ page, column }: MapFrame): boolean {
  return page.width > column.right - column.left && column.bottom - column.top < MIN_HEIGHT_FOR_COLUMN;
}

export const MAP_SHEET_PEEK_RATIO = 0.42;
export const MAP_SHEET_EXPANDED_RATIO = 0.78;

export const MAP_CAMERA_PADDING: MapCameraPadding = { top: 96, bottom: 360, left: 32, right: 32 };

export function resolveMapSheetPeekHeight(screenHeight: number): number {
  return Math.round(screenHeight * MAP_SHEET_PEEK_RATIO);
}

export function resolveMapSheetExpandedHeight(screenHeight: number, peekHeight: number): number {
  return Math.round(Math.min(screenHeight * MAP_SHEET_EXPANDED_RATIO, peekHeight + screenHeight * 0.34));
}

/** The bottom of a selected or searched pin, rings included, is at least this far above the map's middle. */
const SELECTED_PIN_LIFT = 76;

export function coversSelectedPin(mapHeight: number, sheetHeight: number): boolean {
  return sheetHeight > mapHeight / 2 + SELECTED_PIN_LIFT;
}

/** Moves the center south, so that the region's own center shows above a sheet at its peek height. */
export function applyMapSheetViewportOffset(region: MapRegion): MapRegion {
  return { ...region, latitude: region.latitude - (region.latitudeDelta * MAP_SHEET_PEEK_RATIO) / 2 };
}

export function resolveMapCameraPaddingForSheet(screenHeight: number): MapCameraPadding {
  return { ...MAP_CAMERA_PADDING, bottom: resolveMapSheetPeekHeight(screenHeight) + 24 };
}

export function resolveMapCameraPaddingForDirections(): MapCameraPadding {
  return { ...MAP_CAMERA_PADDING, bottom: MAP_DIRECTIONS_BAR_HEIGHT + 20 };
}

export function resolveMapCameraPaddingForCountryDrill(): MapCameraPadding {
  return { top: 96, bottom: 56, left: 24, right: 24 };
}

export function shouldOfferReturnToMapSelection({
  selection,
  camera,
  offCenterThreshold = 0.55,
}: {
  selection: LatLng;
  camera: (Omit<MapCameraChange, 'bounds'> & { bounds?: MapBounds }) | null | undefined;
  offCenterThreshold?: number;
}): boolean {
  if (!camera) return false;
  if (!isPinCoordinateInMapBounds(selection, camera.bounds)) return true;

  const [lng, lat] = camera.center;
  const reach = (360 / 2 ** Math.max(1, camera.zoom)) * offCenterThreshold;
  return Math.max(Math.abs(selection.lat - lat), Math.abs(selection.lng - lng)) > reach;
}
