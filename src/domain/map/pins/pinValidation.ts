/*
 * Decides whether a coordinate may become a pin and returns it in corrected form, or null. A
 * position must be finite, is unswapped if needed, must be mappable, and then has to lie within
 * the boxes known for its city. `locateVenuePin` applies this to one venue and logs the outcome
 * either way.
 */
import type { LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { isPresent } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import {
  getSupportedCityByBackendKey,
  listMetroChildren,
  NYC_NJ_METRO_KEY,
} from '@/domain/geography/supportedCities';
import { unswapLatLngIfNeeded } from '@/domain/places/coordinateSwap';

import { isInMapBounds } from '../mapGeometry';
import { resolveStoredMetroCoreBbox, toMetroKey } from './metroCore';
import { logMapPinCoords, logMapPinRejectedWaterOrOutOfBounds } from './pinLog';

export interface PinValidationOptions {
  /**
   * The origin of the position. "city_centroid" means that the city's centre was used in place of the venue's position.
   */
  source?: string;
  pinId?: string;
  cityKey?: string | null;
  /** Replaces the bounding box of `cityKey`. */
  cityBbox?: BoundingBox | null;
  /**
   * Takes effect only when `source` is "city_centroid".
   */
  rejectCityCentroidForVenuePins?: boolean;
  /**
   * Checks the position with `isValidLatLng` in place of `isMappablePosition`.
   */
  allowZeroIsland?: boolean;
}

export interface ValidatedPinCoordinate {
  latitude: number;
  longitude: number;
  source: string;
  usedFallback: boolean;
}

const CITY_CENTROID = 'city_centroid';

export function resolveCityBboxForPinValidation(cityKey: string | null | undefined): BoundingBox | null {
  // The metro's entry is preferred, so a key that maps to a metro is checked against the whole
  // metro area. The key itself is the second choice.
  const city = getSupportedCityByBackendKey(toMetroKey(cityKey)) ?? getSupportedCityByBackendKey(cityKey);
  // Null means that there is no box to check against, not that the position is refused.
  if (!city?.bbox) return null;
  // The result is the smallest box around the city and its metro children. Children without a box
  // are dropped, and the city's own box keeps the list from being empty, so the limits below stay
  // finite.
  const boxes = [city, ...listMetroChildren(city.cityKey)].map(({ bbox }) => bbox).filter(isPresent);
  return {
    north: Math.max(...boxes.map(({ north }) => north)),
    south: Math.min(...boxes.map(({ south }) => south)),
    east: Math.max(...boxes.map(({ east }) => east)),
    west: Math.min(...boxes.map(({ west }) => west)),
  };
}

function findRefusalReason({ lat, lng }: LatLng, options: PinValidationOptions): string | null {
  if (options.rejectCityCentroidForVenuePins && options.source === CITY_CENTROID)
    return 'city_centroid_source';

  // A missing box excludes nothing.
  const isOutside = (box: BoundingBox | null) => box !== null && !isInMapBounds(lat, lng, box);
  if (isOutside(options.cityBbox ?? resolveCityBboxForPinValidation(options.cityKey)))
    return 'outside_city_bbox';
  // The metro core is a second limit that applies even when `cityBbox` replaces the city's box.
  if (!isOutside(resolveStoredMetroCoreBbox(options.cityKey))) return null;
  return toMetroKey(options.cityKey) === NYC_NJ_METRO_KEY ? 'nyc_harbor_ocean' : 'outside_city_bbox';
}

export function validateMapPinCoordinate(
  latitude: number | null | undefined,
  longitude: number | null | undefined,
  options: PinValidationOptions = {},
): ValidatedPinCoordinate | null {
  // Missing, non-finite and unmappable positions are dropped without a log line here; only the
  // refusals below are logged.
  if (!isFiniteNumber(latitude) || !isFiniteNumber(longitude)) return null;
  // The swap has to be undone before the bounds checks, or they would test the wrong point.
  const { lat, lng } = unswapLatLngIfNeeded(latitude, longitude);
  if (!(options.allowZeroIsland ? isValidLatLng(lat, lng) : isMappablePosition({ lat, lng }))) return null;

  const { source = 'unknown', pinId = 'unknown', cityKey } = options;
  const reason = findRefusalReason({ lat, lng }, options);
  if (reason) {
    logMapPinRejectedWaterOrOutOfBounds({ pinId, cityKey, lat, lng, reason });
    return null;
  }
  return { latitude: lat, longitude: lng, source, usedFallback: source === CITY_CENTROID };
}

export function locateVenuePin(venue: {
  id: string;
  type: 'event' | 'watch_spot';
  title: string;
  lat: number | null | undefined;
  lng: number | null | undefined;
  cityKey: string | null | undefined;
  city: string | null | undefined;
}): LatLng | null {
  const source = venue.type === 'event' ? 'event_venue' : 'watch_place';
  const valid = validateMapPinCoordinate(venue.lat, venue.lng, {
    source,
    pinId: venue.id,
    cityKey: venue.cityKey,
    rejectCityCentroidForVenuePins: true,
  });
  // Used for logging only. It reports the coordinates as they came in, with 0 for a missing one,
  // and marks the pin as a fallback.
  const refused = { latitude: venue.lat ?? 0, longitude: venue.lng ?? 0, source, usedFallback: true };
  logMapPinCoords({ ...venue, ...(valid ?? refused) });
  return valid && { lat: valid.latitude, lng: valid.longitude };
}
