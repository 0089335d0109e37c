import { useEffect, useEffectEvent } from 'react';

import { mapSettings } from '@config/map';

import { buildMapCoverageFunnel, buildMapPinCountsSnapshot } from '@/domain/map/data/coverageFunnel';
import { isVenueEventPinLayer } from '@/domain/map/mapLayers';
import { resolveViewportPinPool } from '@/domain/map/pins/visiblePins';

import type { MapState } from '../useMapState';

/** With the map's debug switch on, says in the console where events and places were lost on their way to the screen. */
export function useMapDiagnostics({
  view,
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
  const report = useEffectEvent(() => {
    const cityKey = scope.backendCityKey;
    const inViewport = isVenueEventPinLayer(mapLayer)
      ? resolveViewportPinPool({ cityPins: candidatePins, mapBounds: bounds })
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
    console.info('[map-coverage]', funnel);
    console.info(
      '[map-pin-counts]',
      buildMapPinCountsSnapshot(cityKey, composed.cityPins, pins.length, view.pinSheet?.pin),
    );
  });

  useEffect(() => {
    if (mapSettings.mapDebug && view.zoomLevel === 'local') report();
  }, [view.zoomLevel, pins]);
}
