import { t } from '@i18n/i18n';

import { formatMiles } from '@/core/format/distances';
import { type Coordinates, haversineDistanceKm, KM_PER_MILE, type LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { parseMapCoordinateValue } from '@/domain/map/mapCoordinates';

type Device = Coordinates | null | undefined;
type LoosePlace = { lat?: unknown; lng?: unknown } | null | undefined;

const MAX_PLACE_KM = 402;

const METERS_BELOW_MILES = 0.06;
const MIN_METERS = 50;
const DECIMAL_BELOW_MILES = 10;

export function parsePulsePlaceCoordinates(lat: unknown, lng: unknown): LatLng | undefined {
  const point = { lat: parseMapCoordinateValue(lat), lng: parseMapCoordinateValue(lng) };
  return isMappablePosition(point) ? point : undefined;
}

function formatDistanceWithin(maxKm: number, device: Device, place: LoosePlace): string | null {
  const point = parsePulsePlaceCoordinates(place?.lat, place?.lng);
  if (!device || !point || !isValidLatLng(device.latitude, device.longitude)) return null;

  const km = haversineDistanceKm(device, point);
  if (km > maxKm) return null;

  const miles = km / KM_PER_MILE;
  if (miles < METERS_BELOW_MILES) {
    return t('common.distance.metersFromDevice', { meters: Math.max(MIN_METERS, Math.round(km * 1000)) });
  }
  if (miles >= DECIMAL_BELOW_MILES) return t('common.distance.milesFromDevice', { miles: Math.round(miles) });
  return t('common.distance.milesFromDeviceShort', { miles: formatMiles(miles) });
}

export function formatPlaceDistanceLabel(device: Device, place: LoosePlace): string | null {
  return formatDistanceWithin(MAX_PLACE_KM, device, place);
}
