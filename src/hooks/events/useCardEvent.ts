import { isUuid } from '@/core/text/uuid';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchPublicWatchEventsByIdsForDiscovery } from '@/services/discovery/events/eventsByIds';

async function readEvent(eventId: string): Promise<DiscoveryEvent | null> {
  const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsByIdsForDiscovery({
    eventIds: [eventId],
  });
  if (sourceStatus === 'unavailable') throw new Error(debugReason);
  return events[0] ?? null;
}

/** Null if the event is over or no longer listed publicly. */
export function useCardEvent(event: DiscoveryEvent): DiscoveryEvent | null {
  const read = useScopedValue(isUuid(event.id) ? event.id : null, () => readEvent(event.id), {
    peek: () => event,
    ...useWhileOpen(),
  });
  return read.value === undefined ? event : read.value;
}
