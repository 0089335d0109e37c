/*
 * Turns events and loosely typed records into feed items that can be drawn, and finds their titles
 * and source events again. An event becomes a plain record that passes the same check as any other
 * input, and records that fail are dropped from the list. Titles come from a table keyed by item
 * type, with a fallback text where a field is missing.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { isKeyOf, isRecord, type UnknownRecord } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

const fieldOr = (field: string, fallback: string) => (item: UnknownRecord) =>
  trimToNull(item[field]) ?? fallback;

/**
 * The keys double as the list of accepted types: a new entry extends `FeedItemType` and makes
 * `isFeedItemType` accept it.
 */
const TITLE_BY_TYPE = {
  event_card: fieldOr('title', 'Event'),
  watch_party_card: fieldOr('title', 'Watch party'),
  pulse_activity: fieldOr('caption', 'Pulse moment'),
  friend_rsvp: fieldOr('eventTitle', 'Friend RSVP'),
  city_trending: fieldOr('headline', 'Trending in your city'),
  // With one team known, its name stands alone without "vs"; with none, the empty text gives way
  // to the fallback.
  world_cup_match: ({ homeTeam, awayTeam }: UnknownRecord) =>
    [homeTeam, awayTeam].map(trimToNull).filter(isPresent).join(' vs ') || 'Soccer match',
  promoted_spot: fieldOr('spotName', 'Promoted spot'),
  live_scene: ({ hostName }: UnknownRecord) => {
    const host = trimToNull(hostName);
    return host ? `${host} is live` : 'Live highlight';
  },
};

export type FeedItemType = keyof typeof TITLE_BY_TYPE;

export type FeedItem = UnknownRecord & { id: string; type: FeedItemType; createdAt?: string; city?: string };

export function isFeedItemType(value: unknown): value is FeedItemType {
  return typeof value === 'string' && isKeyOf(TITLE_BY_TYPE, value);
}

export function canRenderFeedItem(item: unknown): item is FeedItem {
  return isRecord(item) && trimToNull(item.id) !== null && isFeedItemType(item.type);
}

/**
 * The copy is shallow, so nested values are still shared with the input.
 */
export function coerceFeedItem(value: unknown): FeedItem | null {
  return canRenderFeedItem(value) ? { ...value } : null;
}

export function safeFeedItems(values: readonly unknown[]): FeedItem[] {
  return values.map(coerceFeedItem).filter(isPresent);
}

export function feedItemTitle(item: UnknownRecord): string {
  return isFeedItemType(item.type) ? TITLE_BY_TYPE[item.type](item) : 'Oravine update';
}

export function eventToFeedItem(event: DiscoveryEvent): FeedItem | null {
  const { title, venue, startTime } = event;
  // An id of nothing but spaces becomes empty here, fails the check in `canRenderFeedItem` and
  // yields null.
  const id = event.id.trim();
  return coerceFeedItem({
    id,
    type: 'event_card',
    eventId: event.backendEventId ?? id,
    title,
    venueName: venue.name,
    city: venue.location.city,
    startTime,
    imageUrl: event.image,
    createdAt: startTime,
  });
}

export function safeEventFeedItems(events: readonly DiscoveryEvent[]): FeedItem[] {
  return safeFeedItems(events.map(eventToFeedItem));
}

export function resolveEventForFeedItem(
  item: FeedItem,
  eventsById: ReadonlyMap<string, DiscoveryEvent>,
): DiscoveryEvent | undefined {
  if (item.type !== 'event_card') return undefined;
  // `eventId` holds the backend id if the event has one, while the map may be keyed by the event's
  // own id. With backend id "b1" and id "e1", a map keyed by "e1" misses first and succeeds on the
  // second lookup.
  return eventsById.get(trimToNull(item.eventId) ?? item.id) ?? eventsById.get(item.id);
}
