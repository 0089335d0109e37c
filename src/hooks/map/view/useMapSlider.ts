import { useState } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { readLatLngTuple } from '@/domain/map/mapCoordinates';
import { focusCoordinate } from '@/domain/map/view/localSteps';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';

import type { MapState } from '../useMapState';

/** Steps through the map's events one venue at a time, best first, keeping the camera on each. */
export function useMapSlider({ view, step, candidatePins, pins, filteredEvents, localRegion }: MapState) {
  // The order is fixed when the slider opens: the pins themselves change as the camera follows it.
  const [events, setEvents] = useState<DiscoveryEvent[]>([]);
  const index = events.findIndex(({ id }) => id === view.sliderEventId);

  function select(event: DiscoveryEvent | undefined) {
    const position = readLatLngTuple(event?.venue.location.coordinates);
    if (event && position)
      step({ ...NOTHING_OPEN, ...focusCoordinate(view, position, localRegion), sliderEventId: event.id });
  }

  const shown = new Set(pins.map(({ id }) => id));
  const eventIds = candidatePins.flatMap(({ id, primaryEventId }) => (shown.has(id) && primaryEventId) || []);

  function open() {
    const inView = eventIds.flatMap((eventId) => filteredEvents.find(({ id }) => id === eventId) ?? []);
    setEvents(inView);
    select(inView[0]);
  }

  return {
    event: events[index] ?? null,
    index,
    total: events.length,
    canOpen: eventIds.length > 0,
    open,
    selectEventByIndex: (next: number) => select(events[next]),
  };
}

export type MapSlider = ReturnType<typeof useMapSlider>;
