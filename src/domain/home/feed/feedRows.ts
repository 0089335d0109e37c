/*
 * Flattens the sections of the feed into one list of rows, with a heading before the events of
 * each section. Events pass through feed items, which check the ids and supply the labels, and are
 * then looked up again for the row.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { feedItemTitle, resolveEventForFeedItem, safeEventFeedItems } from './feedItems';

export interface FeedSection {
  key: 'hotRightNow' | 'tonight' | 'thisWeekend' | 'remaining' | 'matches';
  events: readonly DiscoveryEvent[];
}

export type FeedRow =
  | { kind: 'heading'; key: string; section: FeedSection['key']; count: number }
  | { kind: 'event'; key: string; label: string; event: DiscoveryEvent; variant: 'standard' | 'compact' };

/** The first row contains everything above the events. */
export type FeedListRow = FeedRow | { kind: 'header'; key: string };

export function buildFeedRows(sections: readonly FeedSection[]): FeedRow[] {
  return sections.flatMap(({ key: section, events }): FeedRow[] => {
    // The map is keyed by the event's own id, which the second lookup in `resolveEventForFeedItem`
    // relies on.
    const eventsById = new Map(events.map((event) => [event.id, event]));
    // Tonight's events use compact rows, to separate two groups of large pictures.
    const variant = section === 'tonight' ? 'compact' : 'standard';
    const rows = safeEventFeedItems(events).flatMap((item): FeedRow[] => {
      const event = resolveEventForFeedItem(item, eventsById);
      return event ? [{ kind: 'event', key: item.id, label: feedItemTitle(item), event, variant }] : [];
    });
    // The count covers the rows that were built, so three events of which one has a blank id give
    // 2. A section left without rows gets no heading.
    return rows.length > 0
      ? [{ kind: 'heading', key: `heading:${section}`, section, count: rows.length }, ...rows]
      : [];
  });
}
