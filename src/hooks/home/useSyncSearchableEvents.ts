import { useEffect } from 'react';

import { dedupeEventsById } from '@/domain/discovery/dedupeEvents';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { useHomeSearchableEventsStore } from '@/stores/home/useHomeSearchableEventsStore';

type Events = readonly DiscoveryEvent[];

const eventsBySource = new Map<string, Events>();
let isFlushPending = false;

function flush(): void {
  isFlushPending = false;
  const merged = dedupeEventsById([...eventsBySource.values()].flat());
  useHomeSearchableEventsStore.getState().setSearchableEvents((stored) => {
    const storedIds = new Set(stored.map(({ id }) => id));
    return stored.length === merged.length && merged.every(({ id }) => storedIds.has(id)) ? stored : merged;
  });
}

function scheduleFlush(): void {
  if (isFlushPending) return;
  isFlushPending = true;
  setTimeout(flush, 0);
}

export function useSyncSearchableEvents(sourceKey: string, events: Events): void {
  useEffect(() => {
    const published = eventsBySource.get(sourceKey);
    if (published?.length === events.length && events.every(({ id }, index) => id === published[index]?.id))
      return;
    eventsBySource.set(sourceKey, events);
    scheduleFlush();
  }, [events, sourceKey]);

  useEffect(
    () => () => {
      eventsBySource.delete(sourceKey);
      scheduleFlush();
    },
    [sourceKey],
  );
}
