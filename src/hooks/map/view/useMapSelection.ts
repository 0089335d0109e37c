import { useCallback, useRef } from 'react';

import { trackEventCardOpened } from '@/core/analytics/events';
import { trackInteraction } from '@/core/usage/interactionTrackingService';
import { roundTo } from '@/core/values/numbers';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type ExploreCityPlan, planExploreCityLocalMap } from '@/domain/globe/cityFocus';
import {
  filterCityClustersForCountry,
  selectTopCitiesForCountry,
} from '@/domain/globe/countries/countryCities';
import { type CityCluster, isCountryCluster } from '@/domain/map/clusters/mapClusters';
import { type MapCameraChange, type MapRegion, regionToBounds, regionToZoom } from '@/domain/map/mapGeometry';
import { logLocalMapView, logMapDatasetSync } from '@/domain/map/mapLog';
import { logCountrySelected, logPinSelected } from '@/domain/map/mapTrace';
import { resolveMapPinEventRouteId } from '@/domain/map/pins/pinEvents';
import { findMapPinById } from '@/domain/map/pins/pinIds';
import { buildWatchSpotCityMapPins } from '@/domain/map/pins/spotPins';
import { buildMapPinSheet } from '@/domain/map/sheets/pinSheet';
import { followCamera, openLocalMap, openPinSheet } from '@/domain/map/view/localSteps';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';
import { selectCluster } from '@/domain/map/view/worldSteps';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';

import type { MapState } from '../useMapState';

/**
 * For this long after a tap on a pin, taps on the map are ignored. Otherwise, a second tap that misses the pin would
 * close the pin's sheet.
 */
const PIN_TAP_GUARD_MS = 900;

function logCityDrill({ drillTarget, flyRegion }: ExploreCityPlan): void {
  const { backendCityKey, expectedEventCount, expectedSpotCount } = drillTarget;
  logMapDatasetSync({
    mode: 'local',
    source: 'map_cluster_drilldown',
    fetchedEventCount: expectedEventCount,
    fetchedSpotCount: expectedSpotCount,
    renderedPointCount: 0,
    selectedCityKey: backendCityKey,
    selectedCoordinates: { lat: flyRegion.latitude, lng: flyRegion.longitude },
  });
  logLocalMapView({
    cityKey: backendCityKey,
    bounds: JSON.stringify(regionToBounds(flyRegion)),
    zoom: roundTo(regionToZoom(flyRegion), 2),
    eventCount: expectedEventCount,
    spotCount: expectedSpotCount,
    markerResultCount: 0,
    activeFilters: 'all',
  });
}

function logCountry(
  { name: countryName, eventCount, spotCount = 0 }: CityCluster,
  clusters: CityCluster[],
  discoveryCities: MapState['world']['discoveryCities'],
): void {
  const cities = filterCityClustersForCountry(clusters, countryName, discoveryCities);
  const topCities = selectTopCitiesForCountry(cities, countryName, discoveryCities).map((city) => ({
    name: city.name,
    events: city.eventCount,
    spots: city.spotCount ?? 0,
  }));
  logCountrySelected({
    countryName,
    eventCount,
    watchSpotCount: spotCount,
    cityCount: cities.length,
    topCities,
  });
}

export function useMapSelection({
  view,
  step,
  anchor,
  scope,
  pins,
  composed,
  filteredEvents,
  events,
  spots,
  localRegion,
  world,
}: MapState) {
  const ignoreMapTapsUntil = useRef(0);
  const openEvent = useOpenEvent('map_pin');
  const { cityClusters, discoveryCities } = world;
  const onSelectCluster = useCallback(
    (cluster: CityCluster) => {
      if (isCountryCluster(cluster)) logCountry(cluster, cityClusters, discoveryCities);
      // A layer of the globe may count only some of the city's events. The city's sheet needs the full cluster.
      const whole = cityClusters.find(({ id }) => id === cluster.id) ?? cluster;
      step((current) => selectCluster(current, whole));
    },
    [step, cityClusters, discoveryCities],
  );

  function onSelectPin(pinId: string) {
    const pin = findMapPinById(pins, pinId) ?? findMapPinById(composed.cityPins, pinId);
    if (!pin) return;
    ignoreMapTapsUntil.current = Date.now() + PIN_TAP_GUARD_MS;
    const sheet = buildMapPinSheet(pin, [filteredEvents, events]);
    logPinSelected({ id: pin.id, type: sheet.type, title: pin.venueName, coordinate: sheet.coordinate });
    step(openPinSheet(view, sheet, localRegion));
  }

  function onEmptyMapTap() {
    if (Date.now() >= ignoreMapTapsUntil.current) step({ ...NOTHING_OPEN, directions: view.directions });
  }

  function exploreCity(city: CityCluster, region?: MapRegion | null) {
    const plan = planExploreCityLocalMap(city);
    if (!plan) return;
    logCityDrill(plan);
    step((current) => {
      const opened = openLocalMap(current, region ?? plan.flyRegion, plan.drillTarget);
      return { ...opened, filters: { ...current.filters, ...opened.filters, lens: 'all' } };
    });
  }

  /** Opens another venue at the same address as the open place. That venue has no pin of its own. */
  function viewPlace(placeId: string) {
    const place = spots.filter(({ id }) => id === placeId);
    const [pin] = buildWatchSpotCityMapPins(place, scope.backendCityKey);
    const sameAddressMembers = view.pinSheet?.pin.sameAddressMembers;
    if (pin) step(openPinSheet(view, buildMapPinSheet({ ...pin, sameAddressMembers }, []), localRegion));
  }

  function viewEvent(event: DiscoveryEvent) {
    const sheet = view.pinSheet;
    const id = sheet?.type === 'event' ? resolveMapPinEventRouteId(sheet.pin, event) : event.id;
    if (!id) {
      step({ pinSheet: sheet && { ...sheet, type: 'watch_spot' } });
      return;
    }
    trackEventCardOpened(id, 'map_pin');
    const { userId, backendCityKey: cityKey } = scope;
    trackInteraction({
      type: 'event_open',
      entityType: 'event',
      entityId: id,
      userId,
      cityKey,
      source: 'map',
    });
    step(NOTHING_OPEN);
    openEvent({ ...event, id });
  }

  return {
    onSelectPin,
    onEmptyMapTap,
    onSelectCluster,
    onCameraChange: (camera: MapCameraChange) =>
      step((current) =>
        followCamera(current, camera, {
          shownCityKey: scope.backendCityKey,
          ownCityKey: anchor.backendCityKey ?? '',
          cities: cityClusters,
        }),
      ),
    exploreCity,
    viewEvent,
    viewPlace,
  };
}

export type MapSelection = ReturnType<typeof useMapSelection>;
