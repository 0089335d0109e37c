import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { useStore } from 'zustand';

import { recheckListedEvents, keepRechecking, unlistedEvents } from '@/stores/events/listedEvents';

type Listed = { id: string; eventId?: string } | { eventId: string };

const eventIdOf = (listed: Listed) => listed.eventId ?? ('id' in listed ? listed.id : '');

/** Removes events that the backend no longer lists. One request checks all lists in view. */
export function useListedEvents<Event extends Listed>(
  events: readonly Event[],
  isInView = true,
): readonly Event[] {
  const latest = useRef(events);
  useEffect(() => {
    latest.current = events;
  });

  const hasBeenInView = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (!isInView) return undefined;
      const stopRechecking = keepRechecking(() => latest.current.map(eventIdOf));
      if (hasBeenInView.current) recheckListedEvents();
      hasBeenInView.current = true;
      return stopRechecking;
    }, [isInView]),
  );

  // Select a string, so that the list stays the same until one of its own events is removed.
  const goneIds = useStore(unlistedEvents, ({ ids }) =>
    ids.size === 0
      ? ''
      : events
          .map(eventIdOf)
          .filter((id) => ids.has(id))
          .join(),
  );
  return useMemo(() => {
    const gone = new Set(goneIds.split(','));
    return goneIds ? events.filter((event) => !gone.has(eventIdOf(event))) : events;
  }, [events, goneIds]);
}
