import type { Coordinates, LatLng } from '@/core/geo/distance';
import type { CityCluster } from '@/domain/map/clusters/mapClusters';
import type { MapCameraChange, MapRegion } from '@/domain/map/mapGeometry';
import type { MapLayer } from '@/domain/map/mapLayers';
import type { ClusterMarkerScope } from '@/domain/map/page/cityPageProtocol';
import type { MapZoomControls } from '@/domain/map/page/pageHtml';
import type { MapPin } from '@/domain/map/pins/mapPin';

export type CityMapProps = {
  /** Also names the page: another name loads a fresh one. */
  cityName: string;
  /** What the fallbacks call the place on show, when the map has moved on from its city. */
  shownCityName?: string;
  locale: string;
  /** What floats over the map, as the page takes it. */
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
  /** The map flies to its region whenever this changes. */
  cameraFlyToken?: number;
  routeCoordinates?: readonly Coordinates[];
  /** Keeps a map on screen even with nothing on it. */
  showMapShell?: boolean;
  cachedPinCount?: number;
  /** Nothing could be read, which is said over the map: no pins don't mean that there are no scenes. */
  haveScenesFailed?: boolean;
  isMapFocused: boolean;
  onSelectPin: (pinId: string) => void;
  onSelectCluster?: (cluster: CityCluster) => void;
  onEmptyMapTap?: () => void;
  onCameraChange?: (camera: MapCameraChange) => void;
  onRegisterZoomControls?: (controls: MapZoomControls | null) => void;
  testID: string;
};
