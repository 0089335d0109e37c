import { useEffect, useState } from 'react';

import { createDebounce } from '@/core/async/debounce';
import { currentTime } from '@/core/time/clock';
import { SECOND_MS } from '@/core/time/durations';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import {
  type EventRoomPeopleLists,
  filterActiveEventCheckins,
  nextEventCheckinExpiryMs,
} from '@/domain/event-room/roomPeople';
import { subscribeToRoomChanges } from '@/services/event-room/roomChanges';
import { fetchEventRoomPeople } from '@/services/event-room/roomPeople';
import { onContentRsvpChanged } from '@/services/social/contentEvents';

import { useRoomResource } from './useRoomResource';

const LONGEST_WAIT_MS = 10 * SECOND_MS;

const NOBODY: EventRoomPeopleLists = {
  going: [],
  interested: [],
  hereNow: [],
  hosts: [],
  unnamed: { going: 0, interested: 0, hereNow: 0 },
};

export function useEventRoomPeople(eventId: string, isVisible: boolean) {
  const { data, isLoading, failure, isPartial, refresh } = useRoomResource(
    eventId,
    'people',
    fetchEventRoomPeople,
    {
      isInView: isVisible,
      reloadOn: [
        subscribeToMinuteTicks,
        (readAgain) =>
          onContentRsvpChanged((change) => {
            if (change.eventId.trim() === eventId) readAgain();
          }),
        (readAgain) => {
          // Many people check in at once when the doors open, so their changes are read together.
          const debounce = createDebounce(readAgain, SECOND_MS, LONGEST_WAIT_MS);
          const stop = subscribeToRoomChanges('people', eventId, debounce.touch);
          return () => {
            stop();
            debounce.cancel();
          };
        },
      ],
    },
  );
  const lists = data ?? NOBODY;
  // If a read couldn't load the hosts, keep the known ones.
  const [hosts, setHosts] = useState(lists.hosts);
  if (hosts !== lists.hosts && (!isPartial || lists.hosts.length > 0)) setHosts(lists.hosts);
  const [clock, setClock] = useState(currentTime);
  const nextExpiry = nextEventCheckinExpiryMs(lists.hereNow, clock);

  useEffect(() => {
    if (nextExpiry === null) return undefined;
    const timer = setTimeout(() => setClock(currentTime()), Math.max(1, nextExpiry + 1 - currentTime()));
    return () => clearTimeout(timer);
  }, [nextExpiry]);

  return {
    ...lists,
    hosts,
    // An old guest list is still useful, but an old "here now" list would be misleading.
    hereNow: failure ? [] : filterActiveEventCheckins(lists.hereNow, clock),
    unnamed: { ...lists.unnamed, ...(failure && { hereNow: 0 }) },
    isLoading,
    unknown: [
      ...(data ? [] : (['going', 'interested'] as const)),
      ...(failure || !data ? (['hereNow'] as const) : []),
      ...((failure || isPartial) && hosts.length === 0 ? (['hosts'] as const) : []),
    ],
    errorKey: failure
      ? ('eventRoom.people.refreshFailed' as const)
      : isPartial
        ? ('eventRoom.people.loadFailed' as const)
        : null,
    refresh,
  };
}
