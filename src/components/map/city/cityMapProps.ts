import type { Coordinates, LatLng } from '@/core/geo/distance';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import type { MapCameraChange, MapRegion } from '@/domain/map/mapGeometry';
import type { MapLayer } from '@/domain/map/mapLayers';
import type { ClusterMarkerScope } from '@/domain/map/page/cityPageProtocol';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import type { MapPin } from '@/domain/map/pins/mapPin';

export type CityMapProps = {
  /** A new name loads a new map page. */
  cityName: string;
  /** The name of the place on screen, which is shown if a list or a message replaces the map. */
  shownCityName?: string;
  locale: string;
  /** The areas that the app's controls cover, as JSON for the page. */
  coversJson: string;
  pins: MapPin[];
  clusters: CityCluster[];
  clusterMarkerScope?: ClusterMarkerScope;
  mapLayer: MapLayer;
  markerDisplayZoom?: number;
  showPinLabels?: boolean;
  selectedPinId?: string | null;
  selectedClusterId?: string | null;
  searchFlyTarget?: LatLng | null;
  initialRegion?: MapRegion | null;
  cameraRegion?: MapRegion | null;
  /** Each new value moves the camera, usually to `cameraRegion`. With a `searchFlyTarget`, it moves there instead. */
  cameraFlyToken?: number;
  routeCoordinates?: readonly Coordinates[];
  /** Keeps the map on screen even if it has no markers. */
  showMapShell?: boolean;
  cachedPinCount?: number;
  /**
   * Whether the scenes couldn't be loaded. If the map fails too, an empty list in its place must not say that there are
   * no scenes.
   */
  haveScenesFailed?: boolean;
  isMapFocused: boolean;
  onSelectPin: (pinId: string) => void;
  onSelectCluster?: (cluster: CityCluster) => void;
  onEmptyMapTap?: () => void;
  onCameraChange?: (camera: MapCameraChange) => void;
  onRegisterZoomControls?: (controls: MapZoomControls | null) => void;
  testID: string;
};
