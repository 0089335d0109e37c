/*
 * Narrows events to those a person can still discover, by attendance, feed rules and travel dates,
 * or to those inside a map box. Both filters return new lists and leave the input as it was.
 */
import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  isEventAttendanceOpen,
  lifecycleInputFromDiscoveryEvent,
  resolveEventLifecycle,
} from '@/domain/events/time/eventLifecycle';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import type { BoundingBox } from '@/domain/geography/boundingBox';
import { isInsideBox } from '@/domain/geography/mappablePosition';
import { filterItemsByTravelDateWindow } from '@/domain/travel/travelDiscovery';

import type { RecoveryScope } from './recoveryRules';

export function filterDiscoverableEvents(
  events: readonly DiscoveryEvent[],
  { dateWindow, timeZone }: RecoveryScope,
  now = currentDate(),
): DiscoveryEvent[] {
  // The same moment serves this check and the feed filter below, so an event can't be judged at
  // two different times in one pass.
  const open = events.filter((event) =>
    isEventAttendanceOpen(resolveEventLifecycle(lifecycleInputFromDiscoveryEvent(event), now)),
  );
  return filterItemsByTravelDateWindow(filterMainFeedEvents(open, now), dateWindow, timeZone);
}

export function filterEventsInsideBox(events: readonly DiscoveryEvent[], box: BoundingBox): DiscoveryEvent[] {
  return events.filter(({ venue }) => {
    // The tuple holds latitude first. Swapping the two would test the wrong place without a type
    // error.
    const [lat, lng] = venue.location.coordinates;
    return isInsideBox({ lat, lng }, box);
  });
}
