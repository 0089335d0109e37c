import { useState } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { readLatLngTuple } from '@/domain/map/mapCoordinates';
import { focusCoordinate } from '@/domain/map/view/localSteps';
import { NOTHING_OPEN } from '@/domain/map/view/mapViewState';
import { useListedEvents } from '@/hooks/events/useListedEvents';

import type { MapState } from '../useMapState';

export function useMapSlider({ view, step, candidatePins, pins, filteredEvents, localRegion }: MapState) {
  // Keep the order from when the slider opened, because the pins change as the camera moves.
  const [opened, setOpened] = useState<readonly DiscoveryEvent[]>([]);
  const events = useListedEvents(opened);
  // If the shown event is no longer listed, show the next one, or else the last one.
  const position = opened.findIndex(({ id }) => id === view.sliderEventId);
  const event =
    position < 0
      ? undefined
      : (opened.slice(position).find((next) => events.includes(next)) ?? events.at(-1));
  const index = event ? events.indexOf(event) : -1;

  function select(next: DiscoveryEvent | undefined) {
    const place = readLatLngTuple(next?.venue.location.coordinates);
    if (next && place)
      step({ ...NOTHING_OPEN, ...focusCoordinate(view, place, localRegion), sliderEventId: next.id });
  }

  const shown = new Set(pins.map(({ id }) => id));
  const eventIds = candidatePins.flatMap(({ id, primaryEventId }) => (shown.has(id) && primaryEventId) || []);

  function open() {
    const inView = eventIds.flatMap((eventId) => filteredEvents.find(({ id }) => id === eventId) ?? []);
    setOpened(inView);
    select(inView[0]);
  }

  return {
    event: event ?? null,
    index,
    total: events.length,
    canOpen: eventIds.length > 0,
    open,
    selectEventByIndex: (next: number) => select(events[next]),
  };
}

export type MapSlider = ReturnType<typeof useMapSlider>;
