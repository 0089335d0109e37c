import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo, useRef } from 'react';
import { useStore } from 'zustand';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { mapPublicWatchEventRowToEvent } from '@/domain/events/mapping/mapEventRows';
import { parseOptionalString } from '@/domain/events/rowValues';
import type { WatchEventRow } from '@/domain/events/watchEventRow';
import { keepRechecking, listedEvents, recheckListedEvents } from '@/stores/events/listedEvents';

type Listed = ({ id: string; eventId?: string } | { eventId: string }) & { updatedAt?: string };

/** Returns the fields to replace, or null to keep the event as it is. */
type ToFacts<Event> = (row: WatchEventRow) => Partial<Event> | null;

const eventIdOf = (listed: Listed) => listed.eventId ?? ('id' in listed ? listed.id : '');

/** Without the counts, because the list may have counted again since. */
function toDiscoveryFacts(row: WatchEventRow): Partial<DiscoveryEvent> | null {
  const event = mapPublicWatchEventRowToEvent(row);
  if (!event) return null;
  const { goingCount, maybeCount, hereNowCount, likeCount, ...facts } = event;
  return facts;
}

function withChanges<Event extends Listed>(
  events: readonly Event[],
  changedRows: ReadonlyMap<string, WatchEventRow>,
  toFacts: ToFacts<Event>,
): readonly Event[] {
  const current = events.map((event) => {
    const row = changedRows.get(eventIdOf(event));
    const updatedAt = parseOptionalString(row?.updated_at);
    const isOutdated = row && updatedAt && event.updatedAt && updatedAt > event.updatedAt;
    return isOutdated ? { ...event, ...toFacts(row), updatedAt } : event;
  });
  return current.some((event, index) => event !== events[index]) ? current : events;
}

/**
 * Removes events that the backend no longer lists, and shows what their hosts have edited since the list was read. The
 * other events keep their places. One request checks all lists in view.
 */
export function useListedEvents(
  events: readonly DiscoveryEvent[],
  isInView?: boolean,
): readonly DiscoveryEvent[];
export function useListedEvents<Event extends Listed>(
  events: readonly Event[],
  isInView: boolean,
  toFacts: ToFacts<Event>,
): readonly Event[];
export function useListedEvents(
  events: readonly Listed[],
  isInView = true,
  toFacts: ToFacts<Listed> = toDiscoveryFacts,
): readonly Listed[] {
  const changedRows = useStore(listedEvents, (state) => state.changedRows);
  const current = useMemo(() => withChanges(events, changedRows, toFacts), [events, changedRows, toFacts]);
  const latest = useRef(current);
  useEffect(() => {
    latest.current = current;
  });

  const hasBeenInView = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (!isInView) return undefined;
      const stopRechecking = keepRechecking(() =>
        latest.current.map((event) => ({ id: eventIdOf(event), updatedAt: event.updatedAt })),
      );
      if (hasBeenInView.current) recheckListedEvents();
      hasBeenInView.current = true;
      return stopRechecking;
    }, [isInView]),
  );

  // Select a string, so that the list stays the same until one of its own events is removed.
  const goneIds = useStore(listedEvents, ({ unlistedIds }) =>
    unlistedIds.size === 0
      ? ''
      : current
          .map(eventIdOf)
          .filter((id) => unlistedIds.has(id))
          .join(),
  );
  return useMemo(() => {
    const gone = new Set(goneIds.split(','));
    return goneIds ? current.filter((event) => !gone.has(eventIdOf(event))) : current;
  }, [current, goneIds]);
}
