import type { LatLng } from '@/core/geo/distance';
import { matchGlobeClusterForCityFocus, resolveGlobeCityFocusCoords } from '@/domain/globe/cityFocus';
import { resolveCountryDrillMapRegion } from '@/domain/globe/countries/countryDrill';
import { buildGlobeCityCamera } from '@/domain/globe/globeCamera';
import type { SharedGlobeCollection } from '@/domain/globe/sharedGlobeLinks';
import type { HomeMapScope } from '@/domain/home/homeViews';
import type { GlobeCityFocusTarget } from '@/domain/home/mapTargets';

import {
  AREA_CLUSTER_PREFIX,
  CITY_CLUSTER_PREFIX,
  type CityCluster,
  type CountryCluster,
  isCountryCluster,
  isViewportMapClusterId,
  resolveClusterCityKey,
} from '../clusters/mapClusters';
import { readLatLngTuple } from '../mapCoordinates';
import { zoomToRegionCenter } from '../mapGeometry';
import { flyTo, openLocalMap, zoomIntoCluster } from './localSteps';
import { type MapViewState, type MapViewStep, NOTHING_OPEN } from './mapViewState';

const CENTROID_ZOOM = 5;

export function showGlobe(view: MapViewState): MapViewStep {
  return {
    ...NOTHING_OPEN,
    ...flyTo(view, null),
    zoomLevel: 'global',
    drillTarget: null,
    drilledCountry: null,
    pendingCityFocus: null,
    globeFocusCamera: null,
    globeResetToken: view.globeResetToken + 1,
  };
}

export function switchScope(view: MapViewState, scope: HomeMapScope): MapViewStep {
  const unshared = { sharedCities: null, pendingCityFocus: null };
  // A country's map is drawn over the globe, so choosing the globe closes the country.
  if (scope === view.zoomLevel && !view.drilledCountry) return unshared;
  return { ...(scope === 'global' ? showGlobe(view) : openLocalMap(view, null)), ...unshared };
}

export function showSharedCollection(
  view: MapViewState,
  { tonight, ...cities }: SharedGlobeCollection,
): MapViewStep {
  const hasCities = cities.cityNames.length + cities.cityKeys.length > 0;
  return {
    ...showGlobe(view),
    sharedCities: hasCities ? cities : null,
    globeLayer: tonight ? 'tonight' : 'all',
  };
}

function turnGlobeTo(view: MapViewState, { lat, lng }: LatLng): MapViewStep {
  return { globeFocusCamera: buildGlobeCityCamera(lat, lng), globeFocusToken: view.globeFocusToken + 1 };
}

export function selectCluster(view: MapViewState, cluster: CityCluster): MapViewStep {
  const isPartOfCity = isViewportMapClusterId(cluster.id) || cluster.id.startsWith(AREA_CLUSTER_PREFIX);
  if (view.zoomLevel === 'local' && isPartOfCity) return zoomIntoCluster(view, cluster);

  const closed = { ...NOTHING_OPEN, pendingCityFocus: null };
  if (isCountryCluster(cluster)) return { ...closed, previewedCountry: cluster };

  const [lat, lng] = cluster.coordinates;
  const target = { cityKey: resolveClusterCityKey(cluster), name: cluster.name, lat, lng };
  const position = resolveGlobeCityFocusCoords(target) ?? { lat, lng };
  return {
    ...closed,
    selectedCity: cluster,
    ...(view.zoomLevel === 'global' && turnGlobeTo(view, position)),
  };
}

export function drillIntoCountry(
  view: MapViewState,
  country: CountryCluster,
  cities: CityCluster[],
): MapViewStep {
  const [lat, lng] = country.coordinates;
  const region = resolveCountryDrillMapRegion({
    countryName: country.name,
    cityClusters: cities,
    countryCentroid: country.coordinates,
  });
  return {
    ...NOTHING_OPEN,
    ...flyTo(view, region ?? zoomToRegionCenter(lat, lng, CENTROID_ZOOM)),
    drilledCountry: country,
  };
}

export function resolveCityFocus(target: GlobeCityFocusTarget, candidates: CityCluster[]) {
  const match = matchGlobeClusterForCityFocus(candidates, target) ?? null;
  const position = resolveGlobeCityFocusCoords(target) ?? readLatLngTuple(match?.coordinates);
  if (match || !position || target.strictCityKey) return { cluster: match, position };

  const cluster: CityCluster = {
    id: `${CITY_CLUSTER_PREFIX}${target.cityKey}`,
    cityKey: target.cityKey,
    name: target.name,
    coordinates: [position.lat, position.lng],
    eventCount: 0,
    spotCount: 0,
    dominantCategory: 'community',
  };
  return { cluster, position };
}

export function focusCityOnGlobe(
  view: MapViewState,
  target: GlobeCityFocusTarget,
  { cluster, position }: ReturnType<typeof resolveCityFocus>,
): MapViewStep {
  return {
    ...showGlobe(view),
    globeResetToken: view.globeResetToken,
    sharedCities: null,
    globeLayer: 'all',
    selectedCity: cluster,
    pendingCityFocus: target.strictCityKey && !cluster ? target : null,
    ...(position && turnGlobeTo(view, position)),
  };
}
