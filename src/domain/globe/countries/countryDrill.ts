/*
 * Computes the map region to show for a country. The positions of its city clusters decide the
 * frame. Without any, the given centroid or else the country's anchor becomes the centre, at a
 * fixed zoom.
 */
import { isPresent } from '@/core/values/lists';
import type { LatLngTuple } from '@/domain/events/discoveryEvent';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import {
  type MapRegion,
  regionAroundPoints,
  squareRegion,
  zoomToRegionCenter,
} from '@/domain/map/mapGeometry';

import { resolveMapClusterCoordinates } from './clusterCoordinates';
import { MATCHDAY_GLOBE_COUNTRY_ANCHORS } from './countryAnchors';
import { countriesMatch } from './countryNames';

const COUNTRY_DRILL_ZOOM = 5;

const MIN_SPAN_DEGREES = 0.85;
const FRAME_SCALE = 1.35;

export function resolveCountryDrillMapRegion({
  countryName,
  cityClusters,
  countryCentroid,
  zoom = COUNTRY_DRILL_ZOOM,
}: {
  countryName: string;
  cityClusters: readonly CityCluster[];
  countryCentroid?: LatLngTuple | null;
  zoom?: number;
}): MapRegion | null {
  if (!countryName.trim()) return null;

  const cities = regionAroundPoints(cityClusters.map(resolveMapClusterCoordinates).filter(isPresent));
  if (cities) {
    // The larger span serves both axes, and the minimum keeps cities close together from giving a
    // tiny frame: 0.2 degrees become 0.85, and then 0.85 * 1.35 = 1.1475.
    const span = Math.max(cities.latitudeDelta, cities.longitudeDelta, MIN_SPAN_DEGREES);
    return squareRegion(cities.latitude, cities.longitude, span * FRAME_SCALE);
  }

  // A centroid that fails the check gives way to the anchor. A country without an anchor yields
  // null.
  const center = isMappablePosition({ lat: countryCentroid?.[0], lng: countryCentroid?.[1] })
    ? countryCentroid
    : MATCHDAY_GLOBE_COUNTRY_ANCHORS.find((anchor) => countriesMatch(anchor.countryName, countryName))
        ?.coordinates;
  return center ? zoomToRegionCenter(...center, zoom) : null;
}
