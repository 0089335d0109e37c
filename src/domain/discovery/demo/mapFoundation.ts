/*
 * Puts together the events of the map from a foundation and an overlay, and finds invented events
 * by id. The foundation is either the mock list or the public events, and the overlay goes in
 * front of it.
 */
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { getEventById, mockEvents } from './mockEvents';
import { getWorldCupMapEventById, worldCupMapEvents } from './worldCupSeedEvents';

type Events = readonly DiscoveryEvent[];
type MapLayers = { includeModeOverlay: boolean; includeMockFoundation: boolean; worldCupEnabled: boolean };

export function getMapFoundationEvents(includeMockFoundation: boolean, publicEvents: Events = []): Events {
  // In demo mode the public events are ignored, even if the caller passes some.
  return includeMockFoundation ? mockEvents : publicEvents;
}

/** Invented events never stand beside public ones: the overlay joins only the mock foundation. */
export function getMapModeOverlayEvents(map: MapLayers): Events {
  return map.includeModeOverlay && map.includeMockFoundation && map.worldCupEnabled ? worldCupMapEvents : [];
}

export function composeMapEvents(map: MapLayers & { publicFoundationEvents?: Events }): DiscoveryEvent[] {
  const foundation = getMapFoundationEvents(map.includeMockFoundation, map.publicFoundationEvents);
  return uniqueBy([...getMapModeOverlayEvents(map), ...foundation], ({ id }) => id);
}

export function resolveModeLocalEventById(eventId: string): DiscoveryEvent | undefined {
  // Takes no account of the map's layer switches, so an id from a card resolves even while the
  // overlay is off.
  return getEventById(eventId) ?? getWorldCupMapEventById(eventId);
}
