import { formatMiles } from '@/core/format/distances';
import { type Coordinates, KM_PER_MILE, type LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { isPresent } from '@/core/values/lists';
import { isFiniteNumber, readArray, readRecord } from '@/core/values/read';

import { type MapRegion, regionAroundPoints } from './mapGeometry';

export type WalkingRoute = { coordinates: Coordinates[]; distanceMeters: number; durationSeconds: number };
export type MapDirectionsTarget = LatLng & { label: string };

export const MAX_WALKING_DISTANCE_KM = 50;

const METERS_PER_MILE = KM_PER_MILE * 1000;
const MIN_ROUTE_DELTA = 0.008;

const isMeasure = (value: unknown): value is number => isFiniteNumber(value) && value >= 0;

function readPoint(value: unknown): Coordinates | null {
  const [longitude, latitude] = readArray(value);
  if (!isFiniteNumber(latitude) || !isFiniteNumber(longitude)) return null;
  return isValidLatLng(latitude, longitude) ? { latitude, longitude } : null;
}

export function parseWalkingRoute(body: unknown): WalkingRoute | null {
  const { geometry, distance, duration } = readRecord(readArray(readRecord(body).routes)[0]);
  const coordinates = readArray(readRecord(geometry).coordinates).map(readPoint);
  if (coordinates.length < 2 || !coordinates.every(isPresent)) return null;
  return isMeasure(distance) && isMeasure(duration)
    ? { coordinates, distanceMeters: distance, durationSeconds: duration }
    : null;
}

export function regionFromRouteCoordinates(
  coordinates: readonly Coordinates[],
  margin = 1.35,
): MapRegion | null {
  const box = regionAroundPoints(
    coordinates.map(({ latitude, longitude }) => ({ lat: latitude, lng: longitude })),
  );
  return (
    box && {
      ...box,
      latitudeDelta: Math.max(box.latitudeDelta * margin, MIN_ROUTE_DELTA),
      longitudeDelta: Math.max(box.longitudeDelta * margin, MIN_ROUTE_DELTA),
    }
  );
}

export function formatWalkingRouteSummary(distanceMeters: number, durationSeconds: number): string {
  const minutes = Math.max(1, Math.round(durationSeconds / 60));
  const miles = distanceMeters / METERS_PER_MILE;
  const distance = miles >= 0.1 ? `${formatMiles(miles)} mi` : `${Math.round(distanceMeters)} m`;
  return `${minutes} min · ${distance}`;
}
