/*
 * Selects the events marked as a local or curator pick that aren't past, and keeps one event for
 * each id.
 */
import { currentDate } from '@/core/time/clock';
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isPastEvent } from '@/domain/events/time/eventTimeStatus';

export function deriveLocalPicks(events: readonly DiscoveryEvent[], now = currentDate()): DiscoveryEvent[] {
  const picks = events.filter((event) => (event.localPick || event.curatorPick) && !isPastEvent(event, now));
  return uniqueBy(picks, ({ id }) => id);
}
