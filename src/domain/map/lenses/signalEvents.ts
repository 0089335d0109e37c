/*
 * Derives from events and usage signals which places get the community, chill and trending
 * signals. The event tests judge single events, and the set builders collect the venue ids of
 * those that pass, so one matching event marks its whole venue. The trending set starts from
 * signals instead and uses the events only to find the venue behind an event id.
 */
import { containsAny } from '@/core/text/words';
import { isOneOf } from '@/core/values/read';
import { eventMatchesVibeFilter } from '@/domain/discovery/filters/vibeFilters';
import { toCategoryKey } from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { hasTrendingVelocity } from '@/domain/events/time/activitySignals';

const LARGE_SCALES = ['mid_size', 'large'];
const SMALL_SCALES = ['tiny', 'small_local', 'neighborhood'];
/**
 * Tested against lower-cased text, so new words must be written in lower case.
 */
const LOUD_WORDS = /stadium|arena|festival|rave|club night|nightclub|sold.?out/;
const CHILL_CATEGORIES = ['art', 'community', 'food', 'music'];
const CHILL_WORDS = [
  'coffee',
  'art opening',
  'museum',
  'park',
  'wine',
  'book',
  'market',
  'comedy',
  'workshop',
  'gallery',
];

function isCrowded(event: DiscoveryEvent, maxGoing: number): boolean {
  // One sign is enough. People present are held to a fixed limit of 8, while the caller sets the
  // limit for people going.
  return (
    isOneOf(event.eventScaleBucket, LARGE_SCALES) ||
    (event.hereNowCount ?? 0) >= 8 ||
    event.goingCount > maxGoing
  );
}

function hasQuietVibe(event: DiscoveryEvent): boolean {
  return eventMatchesVibeFilter(event, 'low_key') || eventMatchesVibeFilter(event, 'small_local');
}

function eventMatchesChillMapSignalExpanded(event: DiscoveryEvent): boolean {
  const { goingCount } = event;
  const category = toCategoryKey(event.category);
  const text = [event.title, event.description, ...event.tags, ...(event.vibeTags ?? [])]
    .join(' ')
    .toLowerCase();
  // Crowds and loud words rule an event out before its vibe is looked at. By people going,
  // nightlife is crowded from 41 and other categories from 121.
  if (isCrowded(event, category === 'nightlife' ? 40 : 120) || LOUD_WORDS.test(text)) return false;
  if (hasQuietVibe(event)) return true;

  // The lower bound of 1 keeps an event with no small scale and 0 going from being taken for
  // small; it then needs one of the chill words.
  const isSmall = isOneOf(event.eventScaleBucket, SMALL_SCALES) || (goingCount >= 1 && goingCount <= 40);
  return (
    CHILL_CATEGORIES.includes(category) && goingCount <= 80 && (isSmall || containsAny(text, CHILL_WORDS))
  );
}

export function eventMatchesChillMapSignal(event: DiscoveryEvent): boolean {
  // The second test ignores loud words and the nightlife limit: a quiet nightlife event with 60
  // going fails the first and can still pass here.
  return eventMatchesChillMapSignalExpanded(event) || (!isCrowded(event, 100) && hasQuietVibe(event));
}

export function eventMatchesCommunityMapSignal(event: DiscoveryEvent): boolean {
  if (event.eventScaleBucket === 'large') return false;
  return toCategoryKey(event.category) === 'community' || eventMatchesVibeFilter(event, 'community');
}

function collectVenueIds(events: readonly DiscoveryEvent[], matches: (event: DiscoveryEvent) => boolean) {
  return new Set(events.filter((event) => event.venue.id && matches(event)).map(({ venue }) => venue.id));
}

export function buildCommunityPlaceIdSet(events: readonly DiscoveryEvent[]): Set<string> {
  return collectVenueIds(events, eventMatchesCommunityMapSignal);
}

export function buildChillPlaceIdSet(events: readonly DiscoveryEvent[]): Set<string> {
  return collectVenueIds(events, eventMatchesChillMapSignal);
}

export interface TrendingPlaceSignal {
  uniqueUserCount?: number | null;
  baselineUniqueUserCount?: number | null;
  relatedPlaceId?: string | null;
  relatedEventId?: string | null;
}

export function buildTrendingPlaceIdSet({
  events,
  signals,
}: {
  events: readonly { id: string; venueId?: string | null }[];
  signals: readonly TrendingPlaceSignal[];
}): Set<string> {
  const venueIdByEventId = new Map(events.map(({ id, venueId }) => [id, venueId]));
  const placeIds = signals
    .filter((signal) =>
      hasTrendingVelocity({
        recentUniqueUsers: signal.uniqueUserCount,
        baselineUniqueUsers: signal.baselineUniqueUserCount,
      }),
    )
    .flatMap(({ relatedPlaceId, relatedEventId }) => [
      relatedPlaceId,
      relatedEventId && venueIdByEventId.get(relatedEventId),
    ]);
  // Null, undefined and empty ids become empty lists, which flatMap removes. One signal can add
  // both its own place and its event's venue.
  return new Set(placeIds.flatMap((id) => id || []));
}
