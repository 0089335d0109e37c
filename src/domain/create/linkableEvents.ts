/*
 * Picks the published backend events of a city from a member's events, and tells whether a given
 * event is closed to the public.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';
import type { CityReference } from '@/domain/geography/cityTypes';

import type { ManagedEvent } from './managedEvent';

const UNPUBLISHED_STATUSES = [
  'draft',
  'needs_review',
  'refused',
  'hidden',
  'deleted',
  'removed',
  'merged',
  'cancelled',
];

export type LinkableEvent = ManagedEvent & { backendEventId: string };

/**
 * The UUID check is what justifies the narrowed type, in which `backendEventId` is always a
 * string.
 */
function isLinkableManagedEvent(event: ManagedEvent): event is LinkableEvent {
  return isUuid(event.backendEventId) && !isOneOf(event.status, UNPUBLISHED_STATUSES);
}

export function listLinkableEvents(
  events: readonly ManagedEvent[],
  { cityKey, cityName }: CityReference = {},
): LinkableEvent[] {
  // The name only has to occur in the event's city, so 'new york' also finds 'New York, NY'.
  const wanted = trimToLowerCase(cityName);
  // Events in "NYC Metro" have other city names, such as "New York". So also compare the keys.
  const isInCity = (event: ManagedEvent) =>
    event.city.toLowerCase().includes(wanted) || (Boolean(cityKey) && event.cityKey === cityKey);
  // The filters return new arrays, so sorting in place leaves the caller's list alone. The latest
  // start comes first.
  return events
    .filter(isLinkableManagedEvent)
    .filter(isInCity)
    .sort((a, b) => b.startTime.localeCompare(a.startTime));
}

/**
 * An id that matches none of the events gives false.
 */
export function isForGuestsOnly(events: readonly ManagedEvent[], eventId: string | undefined): boolean {
  return events.some(
    ({ backendEventId, visibility }) => backendEventId === eventId && visibility !== 'public',
  );
}
