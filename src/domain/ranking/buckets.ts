/*
 * Sorts events, venue types and pulse cards into a small set of buckets, then counts the buckets
 * or weaves a list so that they take turns. The lookup tables are built once, when the module
 * loads, and a key found in none of them ends up in 'other'. Events need more than a lookup,
 * because a watch party or a sports event gets its bucket from its venue. The weaving takes the
 * bucket function as a parameter, so it works for any kind of item.
 */
import { groupBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { readString } from '@/core/values/read';
import {
  getCanonicalEventCategory,
  isKnownBackendEventCategory,
  toCategoryKey,
} from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { GENERAL_VENUE_FILTER_TYPES } from '@/domain/places/generalVenueFilters';

import { memoizeByObject } from './memoizeByObject';
import type { RankablePulseCard } from './rankables';

/**
 * This is also the default order within each round of interleaveDiscoveryFeed, so moving an entry
 * changes which bucket opens a list.
 */
export const DISCOVERY_BUCKET_ORDER = [
  'bars_pubs',
  'sports_bar',
  'food',
  'venue',
  'fan_zone',
  'nightlife',
  'music',
  'community',
  'team',
  'other',
] as const;
export type DiscoveryBucket = (typeof DISCOVERY_BUCKET_ORDER)[number];

export type DiscoveryBucketCounts = Partial<Record<DiscoveryBucket, number>>;

export interface DiscoveryInterleaveResult<Item> {
  items: Item[];
  bucketCounts: DiscoveryBucketCounts;
  /** The counts for the whole input, before the limit. */
  rawBucketCounts: DiscoveryBucketCounts;
}

type BucketRule = readonly [DiscoveryBucket, readonly string[]];

/** If two rules contain the same key, the first rule wins. */
function toBucketTable(
  rules: readonly BucketRule[],
): ReadonlyMap<string | null | undefined, DiscoveryBucket> {
  // A Map keeps the last value it is given for a key. Reversing the pairs therefore lets the
  // earliest rule win.
  return new Map(rules.flatMap(([bucket, keys]) => keys.map((key) => [key, bucket] as const)).reverse());
}

const filters = GENERAL_VENUE_FILTER_TYPES;
/**
 * The specific rows come before those taken from the venue filters. So 'sports_bar' keeps its own
 * bucket even if a filter list also contains it.
 */
const VENUE_TYPE_BUCKETS = toBucketTable([
  ['sports_bar', ['sports_bar', 'soccer_bar']],
  ['bars_pubs', ['bar', 'pub', 'bar_pub', 'biergarten', 'brewery', 'lounge', 'watch_party', 'rooftop']],
  ['food', ['restaurant', 'restaurant_cafe', 'cafe', 'food_hall', 'bakery', 'fast_food']],
  ['fan_zone', ['fan_zone']],
  ['venue', ['sports_venue', 'event_venue', 'event_space', 'stadium', 'arena', 'venue']],
  ['nightlife', ['nightlife', 'nightclub', 'club']],
  ['music', ['music_venue', 'music']],
  ['food', [...filters.coffee, ...filters.food]],
  ['music', filters.music],
  ['nightlife', filters.nightlife],
  ['bars_pubs', filters.bars_pubs],
  ['venue', filters.fitness],
  ['community', [...filters.art, ...filters.volunteering, ...filters.outdoor, ...filters.coworking]],
  ['community', [...filters.comedy, ...filters.classes, ...filters.experiences]],
]);
/**
 * Watch parties and sports are not listed, so they go on to the venue checks in
 * normalizeEventDiscoveryBucket. An entry for them here would end the search too early.
 */
const EVENT_CATEGORY_BUCKETS = toBucketTable([
  ['fan_zone', ['fan_zone']],
  ['food', ['food']],
  ['nightlife', ['nightlife']],
  ['music', ['music', 'festival']],
  ['community', ['community', 'art']],
]);
/**
 * Here 'club' leads to 'venue', while the venue type table sends it to 'nightlife', so the two
 * tables can't be merged.
 */
const PRESENTATION_TYPE_BUCKETS = toBucketTable([
  ['bars_pubs', ['bar']],
  ['food', ['restaurant']],
  ['venue', ['stadium', 'arena', 'club']],
]);
const PULSE_CATEGORY_BUCKETS = toBucketTable([
  ['bars_pubs', ['watch_party']],
  ['food', ['food']],
  ['nightlife', ['nightlife']],
  ['music', ['music']],
  ['community', ['community']],
  ['sports_bar', ['sports']],
]);

const SPORTS_BAR_TAG = /sports[_ ]bar/i;

const TOP_CATEGORY_COUNT = 4;

export function normalizeVenueTypeDiscoveryBucket(venueType: string | null | undefined): DiscoveryBucket {
  return VENUE_TYPE_BUCKETS.get(toCategoryKey(venueType)) ?? 'other';
}

export const normalizeEventDiscoveryBucket = memoizeByObject((event: DiscoveryEvent): DiscoveryBucket => {
  const canonical = getCanonicalEventCategory(event);
  // A general or unknown category stops here, before the venue can suggest a bucket. An event with
  // no canonical category goes on.
  if (canonical && (canonical === 'general' || !isKnownBackendEventCategory(canonical))) return 'other';
  if (canonical === 'fitness' || canonical === 'family') return 'community';

  const { category, sourcePayload, tags, venue } = event;
  const byCategory = EVENT_CATEGORY_BUCKETS.get(category);
  if (byCategory) return byCategory;

  // The type in the source payload takes priority over venue.type.
  const byVenue = normalizeVenueTypeDiscoveryBucket(
    readString(sourcePayload?.venue_type_key) ?? readString(sourcePayload?.venue_type) ?? venue.type,
  );
  // A watch party ends up in one of the two bar buckets wherever it is held. In a stadium without
  // a sports bar tag it becomes 'bars_pubs'.
  if (category === 'watch_party') {
    return byVenue === 'sports_bar' || SPORTS_BAR_TAG.test(tags.join(' ')) ? 'sports_bar' : 'bars_pubs';
  }
  if (category === 'sports') return byVenue === 'venue' ? 'venue' : 'sports_bar';
  // Still useful when the payload names an unlisted type: the lookup above then never used
  // venue.type, and a venue.type of 'bar' gives 'bars_pubs' here.
  return byVenue === 'other' ? (PRESENTATION_TYPE_BUCKETS.get(venue.type) ?? 'other') : byVenue;
});

export function normalizePulseCardDiscoveryBucket(
  card: Pick<RankablePulseCard, 'category'>,
): DiscoveryBucket {
  return PULSE_CATEGORY_BUCKETS.get(card.category) ?? 'other';
}

export function countDiscoveryBuckets<Item>(
  items: readonly Item[],
  getBucket: (item: Item) => DiscoveryBucket,
): DiscoveryBucketCounts {
  const counts: DiscoveryBucketCounts = {};
  for (const item of items) {
    const bucket = getBucket(item);
    counts[bucket] = (counts[bucket] ?? 0) + 1;
  }
  return counts;
}

/**
 * Buckets with equal counts stay in the order in which they were first counted, which decides who
 * gets the last of the four places.
 */
export function pickTopCategories(counts: DiscoveryBucketCounts): DiscoveryBucketCounts {
  return Object.fromEntries(
    Object.entries(counts)
      .sort(([, a], [, b]) => b - a)
      .slice(0, TOP_CATEGORY_COUNT),
  );
}

export function formatDiscoveryBucketCounts(counts: DiscoveryBucketCounts): string {
  return JSON.stringify(counts);
}

interface InterleaveOptions<Item> {
  limit?: number;
  getBucket: (item: Item) => DiscoveryBucket;
  bucketOrder?: readonly DiscoveryBucket[];
}

/** Alternates between the buckets, so that no kind of scene dominates the top of a list. */
export function interleaveDiscoveryFeed<Item>(
  items: readonly Item[],
  { limit = items.length, getBucket, bucketOrder = DISCOVERY_BUCKET_ORDER }: InterleaveOptions<Item>,
): DiscoveryInterleaveResult<Item> {
  const groups = groupBy(items, getBucket);
  // Each item is numbered within its own bucket, and the sort by that number is stable, so a round
  // follows bucketOrder. With bars A, B, C and food D, the numbers are 0, 1, 2 and 0, and the
  // result is A, D, B, C. Items whose bucket is missing from bucketOrder are dropped, but
  // rawBucketCounts still includes them.
  const woven = bucketOrder
    .flatMap((bucket) => (groups.get(bucket) ?? []).map((item, pass) => ({ item, pass })))
    .sort((a, b) => a.pass - b.pass)
    .slice(0, clamp(limit, 0, items.length))
    .map(({ item }) => item);
  return {
    items: woven,
    bucketCounts: countDiscoveryBuckets(woven, getBucket),
    rawBucketCounts: countDiscoveryBuckets(items, getBucket),
  };
}
