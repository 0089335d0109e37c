/*
 * Logs how many events and spots remain at each step from the query to the rendered pins. The hook
 * takes the whole map state, returns nothing and sets no state. An effect decides when to report,
 * and an effect event builds the reports from the values of the latest render.
 */
import { useEffect, useEffectEvent } from 'react';

import { mapSettings } from '@config/map';

import { buildMapCoverageFunnel, buildMapPinCountsSnapshot } from '@/domain/map/data/coverageFunnel';
import { buildMapDataQaSnapshot } from '@/domain/map/data/dataQaSnapshot';
import { isVenueEventPinLayer } from '@/domain/map/mapLayers';
import { logLocalMapRenderAttempt } from '@/domain/map/mapLog';
import { resolveViewportPinPool } from '@/domain/map/pins/visiblePins';

import type { MapState } from '../useMapState';

export function useMapDiagnostics({
  view,
  anchor,
  localRegion,
  scope,
  mapLayer,
  bounds,
  foundation,
  viewport,
  spots,
  composed,
  candidatePins,
  pins,
}: MapState): void {
  // As an effect event, this reads the current bounds, spots and counts without making them
  // dependencies. A change of bounds that leaves `pins` and the zoom level as they were logs
  // nothing.
  const report = useEffectEvent(() => {
    const cityKey = scope.backendCityKey;
    // On other layers the pool is skipped, so the funnel reports 0 pins in the viewport there,
    // whatever number is rendered.
    const inViewport = isVenueEventPinLayer(mapLayer)
      ? resolveViewportPinPool({
          cityPins: candidatePins,
          mapBounds: bounds,
          mapOutline: view.camera?.outline,
        })
      : [];
    const funnel = buildMapCoverageFunnel({
      cityKey,
      layer: mapLayer,
      eventsQuery: foundation.eventsQueryStats,
      eventsKept: foundation.events.length,
      rankedSpots: foundation.spots.length,
      viewport,
      spotPool: spots,
      eventPins: composed.eventPins.length,
      spotPins: composed.spotPins.length,
      render: { candidatePins: candidatePins.length, inViewport: inViewport.length, rendered: pins.length },
    });
    const keys = { cityKey: anchor.cityKey, backendCityKey: cityKey };
    logLocalMapRenderAttempt({
      ...keys,
      center: { lat: localRegion.latitude, lng: localRegion.longitude },
      usingFallbackCity: anchor.location.source === 'fallback',
      eventPins: composed.eventPins.length,
      spotPins: composed.spotPins.length,
    });
    console.info('[map-coverage]', funnel);
    console.info(
      '[map-data-qa]',
      buildMapDataQaSnapshot({
        ...keys,
        ...composed,
        watchPlacesFromDb: foundation.spots,
        localWatchPlaces: spots,
      }),
    );
    console.info(
      '[map-pin-counts]',
      buildMapPinCountsSnapshot(cityKey, composed.cityPins, pins.length, view.pinSheet?.pin),
    );
  });

  useEffect(() => {
    // Both conditions guard the pool and snapshot work as well as the output, so a session without
    // map debugging doesn't pay for them.
    if (mapSettings.mapDebug && view.zoomLevel === 'local') report();
  }, [view.zoomLevel, pins]);
}
