import { useCallback, useEffect, useMemo, useState } from 'react';

import { subscribeToReturnAfterAbsence } from '@/core/realtime/foreground';
import { uniqueBy } from '@/core/values/lists';
import { selectMapClustersForLayer } from '@/domain/globe/selection/layerClusters';
import { buildMapAreaFilters } from '@/domain/map/areas/areaFilters';
import { ALL_MAP_AREAS_ID } from '@/domain/map/areas/areaResolution';
import {
  canUseUnfilteredViewportClusters,
  toViewportCityClusters,
} from '@/domain/map/clusters/viewportClusterCells';
import { resolveMapDiscoveryOverlayStatus } from '@/domain/map/data/foundationScope';
import { resolveEffectiveMapBounds, resolveEffectiveMapZoom } from '@/domain/map/mapGeometry';
import { getMapLayerForZoom, type MapLayer, resolveMapLayerForNavigationMode } from '@/domain/map/mapLayers';
import type { MapFrame } from '@/domain/map/mapLayout';
import { resolveVisibleMapPins } from '@/domain/map/pins/visiblePins';
import {
  buildOpeningRegion,
  listEventPositions,
  mapCameraStateToRegion,
} from '@/domain/map/view/focusRegions';
import { moveOnToPins } from '@/domain/map/view/localSteps';
import { filterPinsByRadius, type MapFilters } from '@/domain/map/view/mapFilters';
import { resolveSelectedPinId } from '@/domain/map/view/selectedPin';
import { mergeWatchPlaceBrowseRowsById } from '@/domain/places/sameAddressGroups';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useActiveLiveSessions } from '@/hooks/live/useActiveLiveSessions';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';

import { useFriendsGoing } from './data/useFriendsGoing';
import { useMapEvents } from './data/useMapEvents';
import { useMapFoundation } from './data/useMapFoundation';
import { useMapPins } from './data/useMapPins';
import { useMapScope } from './data/useMapScope';
import { useTrendingSignals } from './data/useTrendingSignals';
import { useViewportClusterCells } from './data/useViewportClusterCells';
import { useViewportEntities } from './data/useViewportEntities';
import { useWorldMapData } from './data/useWorldMapData';
import { useMapView } from './useMapView';

/** Below this zoom, the server returns counts for cells of the area. From this zoom on, it returns rows. */
const SERVER_CLUSTER_ZOOM = 9;

/**
 * From `SERVER_CLUSTER_ZOOM` on, neighbourhood clusters count only events. So a map of venues alone shows pins instead.
 */
function resolveLayer(zoom: number, { contentMode }: MapFilters): MapLayer {
  if (contentMode === 'venues' && zoom >= SERVER_CLUSTER_ZOOM) return 'venue_event_pins';
  return resolveMapLayerForNavigationMode(getMapLayerForZoom(zoom), 'local');
}

export function useMapState(isActive: boolean, frame: MapFrame | null) {
  const anchor = useDiscoveryCityAnchor();
  const [view, step] = useMapView(anchor.cityKey);
  const [refreshToken, setRefreshToken] = useState(0);
  const { camera, cameraRegion, filters, devicePosition } = view;

  const scope = useMapScope(anchor, view.drillTarget);
  const { backendCityKey: cityKey, area } = scope;
  const scopeKey = `${scope.userId ?? 'guest'}:${anchor.cityKey}`;
  const isEnabled = isActive && anchor.hydrated;
  const isLocal = isEnabled && view.zoomLevel === 'local';

  const weights = usePersonalizedDiscoveryWeights(anchor);
  const foundation = useMapFoundation(scope, { isEnabled: isEnabled && anchor.onboarded, weights });
  const { refresh: refreshFoundation } = foundation;
  const refresh = useCallback(() => {
    setRefreshToken((token) => token + 1);
    refreshFoundation();
  }, [refreshFoundation]);
  useEffect(() => subscribeToReturnAfterAbsence(refresh), [refresh]);
  const world = useWorldMapData(foundation, { isEnabled, refreshToken });

  const localRegion = useMemo(() => {
    const pins = listEventPositions(foundation.events);
    return buildOpeningRegion({ backendCityKey: cityKey, preferredCenter: area, pins }, frame);
  }, [cityKey, area, foundation.events, frame]);
  const hasPins = foundation.events.length > 0 && frame !== null;
  const [opened, setOpened] = useState({ cityKey, hasPins, region: localRegion });
  if (opened.cityKey !== cityKey || opened.hasPins !== hasPins) {
    setOpened({ cityKey, hasPins, region: localRegion });
    if (opened.cityKey === cityKey && hasPins) step(moveOnToPins(view, opened.region));
  }
  const zoom = resolveEffectiveMapZoom({ mapCamera: camera, cameraRegion, fallbackRegion: localRegion });
  const bounds = useMemo(
    () => resolveEffectiveMapBounds({ mapCamera: camera, cameraRegion }),
    [camera, cameraRegion],
  );
  const preferredLayer = resolveLayer(zoom, filters);

  const viewport = useViewportEntities({
    scope: scopeKey,
    bounds: isLocal && zoom >= SERVER_CLUSTER_ZOOM ? bounds : null,
    zoom,
    refreshToken,
  });
  const loadedEvents = useMemo(
    () => uniqueBy([...foundation.events, ...viewport.events], ({ id }) => id),
    [foundation.events, viewport.events],
  );
  const events = useListedEvents(loadedEvents, isActive);
  const { filteredEvents, searchMatches, searchQuery } = useMapEvents(events, scope, anchor, weights);
  const { quickFilter, activeFilters, searchCategory } = useHomeFilter();
  const homeFilters = {
    category: 'all',
    area: ALL_MAP_AREAS_ID,
    allAreaId: ALL_MAP_AREAS_ID,
    quickFilter,
    activeFilters,
  };
  const isNarrowed = searchMatches !== null || !canUseUnfilteredViewportClusters(homeFilters);
  const spots = useMemo(() => {
    const places = mergeWatchPlaceBrowseRowsById(foundation.spots, viewport.places);
    if (!isNarrowed) return places;
    // If a search or home's filters are active, show only the venues of matching events, and not the city's other
    // places.
    const matchedIds = new Set(filteredEvents.map(({ venue }) => venue.id));
    return places.filter(({ id }) => matchedIds.has(id));
  }, [foundation.spots, viewport.places, isNarrowed, filteredEvents]);

  const friendsGoing = useFriendsGoing(scopeKey, events, isLocal);
  const { livePlaceIds } = useActiveLiveSessions({ cityKey, enabled: isLocal });
  const trending = useTrendingSignals(cityKey, isLocal);
  const { composed, matchedPins } = useMapPins({
    events: filteredEvents,
    spots,
    filters,
    cityKey,
    friendsGoing,
    livePlaceIds,
    trending,
  });

  const candidatePins = useMemo(
    () =>
      filterPinsByRadius(
        matchedPins,
        filters.radius,
        mapCameraStateToRegion(camera, cameraRegion ?? localRegion),
        devicePosition,
      ),
    [matchedPins, filters.radius, camera, cameraRegion, localRegion, devicePosition],
  );
  const isUnfiltered = canUseUnfilteredViewportClusters({
    ...homeFilters,
    category: filters.lens,
    area: filters.areaId,
    searchQuery,
    searchCategory,
  });
  const wantsCells =
    isLocal && isUnfiltered && preferredLayer === 'neighborhood_clusters' && zoom < SERVER_CLUSTER_ZOOM;
  const cells = useViewportClusterCells(scopeKey, wantsCells ? bounds : null, zoom);

  const clusters = useMemo(() => {
    if (cells) return toViewportCityClusters(cells, filters.contentMode);
    const venueIds = new Set(candidatePins.map(({ placeId }) => placeId));
    return selectMapClustersForLayer({
      layer: preferredLayer,
      // A city's total ignores the filters. So don't use it instead of neighbourhood clusters while a filter is active.
      clusters: isUnfiltered || preferredLayer === 'host_city_clusters' ? world.cityClusters : [],
      bounds,
      events: composed.events.filter(({ venue }) => venueIds.has(venue.id)),
      userHomeCityKey: anchor.backendCityKey,
    });
  }, [
    cells,
    filters.contentMode,
    candidatePins,
    preferredLayer,
    isUnfiltered,
    world.cityClusters,
    bounds,
    composed.events,
    anchor.backendCityKey,
  ]);

  // If a filter leaves only places without events, there are no clusters, so show pins.
  const hasNoClusters = preferredLayer === 'neighborhood_clusters' && clusters.length === 0;
  const mapLayer = hasNoClusters ? 'venue_event_pins' : preferredLayer;

  const selectedPinId = resolveSelectedPinId(view, candidatePins);
  const pins = useMemo(() => {
    const preservePinIds = selectedPinId ? [selectedPinId] : null;
    return resolveVisibleMapPins({
      mapLayer,
      cityPins: candidatePins,
      mapBounds: bounds,
      mapOutline: camera?.outline,
      mapZoom: zoom,
      cityKey,
      preservePinIds,
    });
  }, [mapLayer, candidatePins, bounds, camera, zoom, cityKey, selectedPinId]);

  const areaFilters = useMemo(
    () =>
      buildMapAreaFilters({
        backendCityKey: cityKey,
        events: filteredEvents,
        places: spots,
        selectedAreaId: filters.areaId,
      }),
    [cityKey, filteredEvents, spots, filters.areaId],
  );

  const progress = { ...foundation.progress, viewportStatus: viewport.status };
  const status = resolveMapDiscoveryOverlayStatus({ ...progress, pinCount: pins.length + clusters.length });
  const hasFailed = resolveMapDiscoveryOverlayStatus({ ...progress, pinCount: 0 }) === 'error';

  return {
    frame,
    view,
    step,
    anchor,
    scope,
    refresh,
    status,
    hasFailed,
    foundation,
    viewport,
    world,
    events,
    spots,
    filteredEvents,
    searchMatches,
    localRegion,
    zoom,
    bounds,
    mapLayer,
    areaFilters,
    composed,
    candidatePins,
    pins,
    selectedPinId,
    clusters,
  };
}

export type MapState = ReturnType<typeof useMapState>;
