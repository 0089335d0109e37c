import type { LatLng } from '@/core/geo/distance';
import type { MapDrillTarget } from '@/domain/globe/cityFocus';
import type { GlobeCamera } from '@/domain/globe/globeCamera';
import type { GlobeLayerFilter } from '@/domain/globe/globeLayers';
import type { SharedGlobeCollection } from '@/domain/globe/sharedGlobeLinks';
import type { HomeMapScope } from '@/domain/home/homeViews';
import type { GlobeCityFocusTarget } from '@/domain/home/mapTargets';

import type { MapSearchFlyTarget } from '../camera/flyTargets';
import type { CityCluster, CountryCluster } from '../clusters/mapClusters';
import type { MapCameraChange, MapRegion } from '../mapGeometry';
import type { MapPinSheet } from '../sheets/pinSheet';
import type { MapDirectionsTarget, WalkingRoute } from '../walkingRoute';
import { type MapFilters, NO_MAP_FILTERS } from './mapFilters';

export type MapDirections = { target: MapDirectionsTarget; route: WalkingRoute };

export type MapViewState = {
  zoomLevel: HomeMapScope;
  /** As the page last reported it. A flight resets it to null. */
  camera: MapCameraChange | null;
  /** The map flies to this region when `cameraFlyToken` changes, even if the region is the same. */
  cameraRegion: MapRegion | null;
  cameraFlyToken: number;
  /** The city that the member opened or panned to. If null, the local map shows the same city as home. */
  drillTarget: MapDrillTarget | null;
  filters: MapFilters;
  devicePosition: LatLng | null;

  globeFocusCamera: GlobeCamera | null;
  globeFocusToken: number;
  globeResetToken: number;
  globeLayer: GlobeLayerFilter;
  sharedCities: Pick<SharedGlobeCollection, 'cityNames' | 'cityKeys'> | null;
  /** A city that was requested by its exact key before its cluster had loaded. */
  pendingCityFocus: GlobeCityFocusTarget | null;
  selectedCity: CityCluster | null;
  previewedCountry: CountryCluster | null;
  drilledCountry: CountryCluster | null;

  pinSheet: MapPinSheet | null;
  searchFlyTarget: LatLng | null;
  /** A searched place that isn't one of the map's pins. */
  externalPlace: MapSearchFlyTarget | null;
  directions: MapDirections | null;
  /** The event on the slider. Null while the slider is hidden. */
  sliderEventId: string | null;
};

export type MapViewStep = Partial<MapViewState>;

export const NOTHING_OPEN = {
  selectedCity: null,
  previewedCountry: null,
  pinSheet: null,
  searchFlyTarget: null,
  externalPlace: null,
  directions: null,
  sliderEventId: null,
} satisfies MapViewStep;

export const INITIAL_MAP_VIEW: MapViewState = {
  ...NOTHING_OPEN,
  zoomLevel: 'local',
  camera: null,
  cameraRegion: null,
  cameraFlyToken: 0,
  drillTarget: null,
  filters: NO_MAP_FILTERS,
  devicePosition: null,
  globeFocusCamera: null,
  globeFocusToken: 0,
  globeResetToken: 0,
  globeLayer: 'all',
  sharedCities: null,
  pendingCityFocus: null,
  drilledCountry: null,
};
