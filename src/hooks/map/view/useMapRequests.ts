import { useEffect, useEffectEvent, useRef } from 'react';

import { matchGlobeClusterForCityFocus } from '@/domain/globe/cityFocus';
import {
  buildTravelDestinationCameraKey,
  resolveTravelDestinationRecenter,
} from '@/domain/globe/travelRecenter';
import type { GlobeCityFocusTarget } from '@/domain/home/mapTargets';
import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { buildWatchSpotCityMapPins } from '@/domain/map/pins/spotPins';
import { buildMapPinSheet } from '@/domain/map/sheets/pinSheet';
import { buildSearchMapEventRegion, frameFoundEvents } from '@/domain/map/view/focusRegions';
import { flyToSearchedSpot, openLocalMap } from '@/domain/map/view/localSteps';
import {
  focusCityOnGlobe,
  resolveCityFocus,
  showSharedCollection,
  switchScope,
} from '@/domain/map/view/worldSteps';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useTravelMode } from '@/hooks/travel/useTravelMode';
import { fetchWatchPlaceById } from '@/services/places/watchPlaceReads';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import type { MapState } from '../useMapState';
import type { MapSelection } from './useMapSelection';

function useRequest<Request>(
  request: Request | null,
  isActive: boolean,
  handle: (request: Request) => void,
): void {
  const onRequest = useEffectEvent(handle);
  useEffect(() => {
    if (isActive && request) onRequest(request);
  }, [isActive, request]);
}

async function readPlacePin(placeId: string): Promise<MapPin | undefined> {
  const place = await fetchWatchPlaceById(placeId).catch(() => null);
  return place ? buildWatchSpotCityMapPins([place])[0] : undefined;
}

/** After the trip's destination changes, centres the map on it once: now, or when the map is next shown. */
function useTravelRecenter({ step, localRegion }: MapState, isActive: boolean): void {
  const destinationKey = buildTravelDestinationCameraKey(useTravelMode().travelMode);
  const handledKey = useRef(destinationKey);

  useEffect(() => {
    if (!isActive) return;
    const { nextPreviousKey, recenterRegion } = resolveTravelDestinationRecenter({
      destinationKey,
      previousKey: handledKey.current,
      destinationRegion: localRegion,
      mapActive: true,
    });
    handledKey.current = nextPreviousKey;
    // Pass no region, so that the map uses the trip's own. `localRegion` may still belong to another city.
    if (recenterRegion) step((view) => openLocalMap(view, null));
  }, [isActive, destinationKey, localRegion, step]);
}

/** Moves the map only once for each search, so that a later visit keeps the map's position. */
function useFoundEvents({ step, frame, anchor }: MapState, isActive: boolean): void {
  const { mapSearchEventSnapshot: found } = useHomeFilter();
  const shown = useRef<typeof found>(null);
  // Events found in another city are handled by the request that opens that city.
  const isHere = found?.backendCityKey === anchor.backendCityKey;

  useEffect(() => {
    if (!isActive || !frame || !isHere || !found || shown.current === found) return;
    shown.current = found;
    const region = frameFoundEvents(found.events, frame);
    if (region) step((view) => openLocalMap(view, region));
  }, [isActive, frame, isHere, found, step]);
}

export function useMapRequests(map: MapState, selection: MapSelection, isActive: boolean): void {
  const { view, step, world, composed, searchMatches } = map;
  const filter = useHomeFilter();
  const navigation = useHomeNavigationStore();

  function focusCity(target: GlobeCityFocusTarget) {
    const focus = resolveCityFocus(target, world.cityClusters);
    if (target.openLocalMap && focus.cluster) {
      selection.exploreCity(focus.cluster, buildSearchMapEventRegion(searchMatches ?? []));
      step({ selectedCity: focus.cluster });
    } else {
      step((current) => focusCityOnGlobe(current, target, focus));
    }
  }

  async function showSearchedPlace(target: MapSearchFlyTarget) {
    const placeId = target.source === 'watch_place' ? target.placeId : undefined;
    const spot = { lat: target.lat, lng: target.lng };
    step((current) => ({ ...flyToSearchedSpot(current, spot), externalPlace: placeId ? null : target }));
    if (!placeId) return;

    const pin = composed.spotPins.find((held) => held.placeId === placeId) ?? (await readPlacePin(placeId));
    if (pin)
      step((current) => (current.searchFlyTarget === spot ? { pinSheet: buildMapPinSheet(pin, []) } : {}));
  }

  useRequest(navigation.pendingMapScope, isActive, (scope) => {
    navigation.consumePendingMapScope();
    step((current) => switchScope(current, scope));
  });
  // An earlier search would filter the events of the places that a shared link shows, so clear it.
  useRequest(navigation.pendingSharedCity, isActive, (city) => {
    navigation.consumePendingSharedCity();
    filter.clearSearch();
    focusCity(city);
  });
  useRequest(navigation.pendingSharedCollection, isActive && !navigation.pendingSharedCity, (collection) => {
    navigation.consumePendingSharedCollection();
    filter.clearSearch();
    step((current) => showSharedCollection(current, collection));
  });
  useRequest(filter.globeCityFocusTarget, isActive, (target) => {
    filter.setGlobeCityFocusTarget(null);
    focusCity(target);
  });
  useRequest(filter.mapSearchFlyTarget, isActive, (target) => {
    filter.setMapSearchFlyTarget(null);
    void showSearchedPlace(target);
  });

  const { pendingCityFocus } = view;
  const hasArrived =
    pendingCityFocus !== null &&
    matchGlobeClusterForCityFocus(world.cityClusters, pendingCityFocus) !== undefined;
  useRequest(pendingCityFocus, isActive && hasArrived, focusCity);

  useTravelRecenter(map, isActive);
  useFoundEvents(map, isActive);
}
