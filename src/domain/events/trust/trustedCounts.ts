/*
 * Decides whether an event's guest counts may be shown, and replaces those that may not, or that
 * aren't valid counts, with 0.
 */
import { isUuid } from '@/core/text/uuid';
import { isCount } from '@/core/values/read';

import type { DiscoveryEvent } from '../discoveryEvent';

type EventOrigin = Partial<Pick<DiscoveryEvent, 'id' | 'backendEventId' | 'source'>>;
type CountedEvent = EventOrigin & Partial<Pick<DiscoveryEvent, 'goingCount' | 'maybeCount' | 'hereNowCount'>>;

export interface TrustedDisplayCounts {
  going: number;
  maybe: number;
  hereNow: number;
}

/** Built-in events have made-up counts. */
export function hasTrustedEventCounts(event: EventOrigin): boolean {
  // Must come first: a built-in event would otherwise pass if one of its IDs were a UUID.
  if (event.source === 'world_cup_local') return false;
  // One mark of a backend event is enough: its source, or a UUID in either ID.
  return event.source === 'backend' || isUuid(event.backendEventId) || isUuid(event.id);
}

export function isPositiveEventCount(value: unknown): value is number {
  return isCount(value) && value > 0;
}

export function readEventCount(value: unknown): number {
  return isPositiveEventCount(value) ? value : 0;
}

export function resolveTrustedDisplayCounts(
  event: CountedEvent,
  options: { allowUntrustedCounts?: boolean } = {},
): TrustedDisplayCounts {
  // The option lifts only the check of the event's origin. Values still go through readEventCount,
  // so an invalid count shows as 0 either way.
  const isShown = options.allowUntrustedCounts || hasTrustedEventCounts(event);
  const show = (count: unknown) => (isShown ? readEventCount(count) : 0);
  return { going: show(event.goingCount), maybe: show(event.maybeCount), hereNow: show(event.hereNowCount) };
}
