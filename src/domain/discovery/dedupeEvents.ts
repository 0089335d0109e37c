/*
 * Joins copies of the same event into one record and puts events into a given order of ids. For
 * two copies, one function picks the record that leads and another fills its gaps from the other
 * copy.
 */
import { parseInstant } from '@/core/time/instants';
import { dedupeAndMergeByKey, unique } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

function choosePreferred(held: DiscoveryEvent, next: DiscoveryEvent): DiscoveryEvent {
  const heldStart = parseInstant(held.startTime);
  const nextStart = parseInstant(next.startTime);
  // The earlier start wins, but only if both times can be read and differ. Otherwise a featured
  // copy replaces one that isn't, and on a tie the held copy stays.
  if (heldStart !== null && nextStart !== null && heldStart !== nextStart) {
    return nextStart < heldStart ? next : held;
  }
  return next.isFeatured && !held.isFeatured ? next : held;
}

/**
 * Empty text in the leading copy also gives way to the other's text. Counts take the larger value,
 * not the sum, since both copies describe the same event.
 */
function merge(preferred: DiscoveryEvent, other: DiscoveryEvent): DiscoveryEvent {
  return {
    ...preferred,
    description: preferred.description || other.description,
    image: preferred.image || other.image,
    badge: preferred.badge || other.badge,
    status: preferred.status || other.status,
    endTime: preferred.endTime || other.endTime,
    isFeatured: Boolean(preferred.isFeatured || other.isFeatured),
    isBookmarked: Boolean(preferred.isBookmarked || other.isBookmarked),
    goingCount: Math.max(preferred.goingCount, other.goingCount),
    maybeCount: Math.max(preferred.maybeCount ?? 0, other.maybeCount ?? 0) || undefined,
    hereNowCount: Math.max(preferred.hereNowCount ?? 0, other.hereNowCount ?? 0) || undefined,
    tags: unique([...preferred.tags, ...other.tags]),
  };
}

export function dedupeEventsById(events: readonly DiscoveryEvent[]): DiscoveryEvent[] {
  return dedupeAndMergeByKey(events, ({ id }) => id, choosePreferred, merge);
}

export function rankOrderByEventIds<Event extends { id: string }>(
  events: readonly Event[],
  ids: readonly string[],
): Event[] {
  const byId = new Map(events.map((event) => [event.id, event]));
  // The result follows the ids: an id without an event is skipped, and a repeated id repeats its
  // event.
  return ids.flatMap((id) => byId.get(id) ?? []);
}
