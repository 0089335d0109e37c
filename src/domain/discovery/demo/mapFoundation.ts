import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { mockEvents } from './mockEvents';
import { worldCupMapEvents } from './worldCupSeedEvents';

/** Invented events never stand beside public ones: the overlay joins only the mock foundation. */
export function composeMapEvents(map: {
  includeModeOverlay: boolean;
  includeMockFoundation: boolean;
  worldCupEnabled: boolean;
  publicFoundationEvents?: readonly DiscoveryEvent[];
}): DiscoveryEvent[] {
  const overlay = map.includeModeOverlay && map.worldCupEnabled ? worldCupMapEvents : [];
  const events = map.includeMockFoundation ? [...overlay, ...mockEvents] : (map.publicFoundationEvents ?? []);
  return uniqueBy(events, ({ id }) => id);
}

export function resolveModeLocalEventById(eventId: string): DiscoveryEvent | undefined {
  return [...mockEvents, ...worldCupMapEvents].find(({ id }) => id === eventId);
}
