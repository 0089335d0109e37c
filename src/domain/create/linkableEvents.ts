import { isUuid } from '@/core/text/uuid';
import { isOneOf } from '@/core/values/read';

import type { ManagedEvent } from './managedEvent';

const UNPUBLISHED_STATUSES = ['draft', 'needs_review', 'refused', 'hidden', 'deleted', 'cancelled'];

export type LinkableEvent = ManagedEvent & { backendEventId: string };

function isLinkableManagedEvent(event: ManagedEvent): event is LinkableEvent {
  return isUuid(event.backendEventId) && !isOneOf(event.status, UNPUBLISHED_STATUSES);
}

/** The published events that something else can be linked to, the latest first. */
export function listLinkableEvents(events: readonly ManagedEvent[], city = ''): LinkableEvent[] {
  const wanted = city.trim().toLowerCase();
  return events
    .filter(isLinkableManagedEvent)
    .filter((event) => event.city.toLowerCase().includes(wanted))
    .sort((a, b) => b.startTime.localeCompare(a.startTime));
}
