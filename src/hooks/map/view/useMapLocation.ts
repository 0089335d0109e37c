import { useEffect, useRef } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { type Coordinates, haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { changeFilters, flyNearMe, hasOpenedSomething, showDirections } from '@/domain/map/view/localSteps';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';
import { type MapDirectionsTarget, MAX_WALKING_DISTANCE_KM } from '@/domain/map/walkingRoute';
import { useInSight } from '@/hooks/shell/useInSight';
import { showAppAlert } from '@/platform/feedback/alerts';
import { getCurrentDeviceLocation } from '@/services/geography/deviceLocation';
import { requestForegroundLocationPermission } from '@/services/geography/locationPermission';
import { openExternalMapDirections } from '@/services/map/externalDirections';
import { fetchWalkingRoute } from '@/services/map/walkingDirections';
import { showToast } from '@/stores/shell/useAppToastStore';

import type { MapState } from '../useMapState';

async function locateDevice() {
  const first = await getCurrentDeviceLocation();
  if (first.status !== 'permission_denied') return first;
  return (await requestForegroundLocationPermission()) === 'granted' ? getCurrentDeviceLocation() : first;
}

const toLatLng = ({ latitude, longitude }: Coordinates) => ({ lat: latitude, lng: longitude });

export function useMapLocation({ view, step, scope }: MapState) {
  const { t } = useAppTranslation();
  const isRouting = useRef(false);
  const isInSight = useInSight();
  const latestView = useRef(view);
  useEffect(() => {
    latestView.current = view;
  }, [view]);

  async function nearMe({ setsRadius = false } = {}) {
    const { status, coordinates } = await locateDevice();
    if (setsRadius) step((view) => changeFilters(view, { radius: coordinates ? 'nearby' : 'city' }));
    if (coordinates) {
      step((view) => flyNearMe(view, toLatLng(coordinates)));
      return;
    }
    if (latestView.current.zoomLevel === 'global') {
      showToast(t(`location.banner.${status === 'permission_denied' ? 'deniedHelp' : 'unavailableHelp'}`));
      return;
    }
    const city =
      localizeStoredCityName(scope.cityName, scope.backendCityKey, t) || t('sceneSearch.defaultCity');
    showToast(
      t(status === 'transient_error' ? 'map.nearMe.retryFallback' : 'map.nearMe.cityFallback', { city }),
    );
  }

  function openExternalDirections(target: LatLng) {
    const onOpenFailed = () =>
      showAppAlert(t('map.directions.unavailableTitle'), t('map.directions.unavailableBody'));
    return openExternalMapDirections(target, { onOpenFailed });
  }

  async function findWay(target: MapDirectionsTarget) {
    const { coordinates } = await locateDevice();
    if (!coordinates) {
      if (isInSight())
        showAppAlert(t('map.directions.locationNeededTitle'), t('map.directions.locationNeededBody'));
      return;
    }
    const isWalkable = haversineDistanceKm(coordinates, target) <= MAX_WALKING_DISTANCE_KM;
    const route = isWalkable ? await fetchWalkingRoute(toLatLng(coordinates), target) : null;
    if (route) step((view) => showDirections(view, { target, route }));
    else if (isInSight() && !hasOpenedSomething(latestView.current)) await openExternalDirections(target);
  }

  function startDirections(target: MapDirectionsTarget) {
    if (isRouting.current) return;
    isRouting.current = true;
    step(NOTHING_OPEN);
    void findWay(target).finally(() => {
      isRouting.current = false;
    });
  }

  return { nearMe, startDirections, openExternalDirections };
}

export type MapLocation = ReturnType<typeof useMapLocation>;
