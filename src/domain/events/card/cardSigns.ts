/*
 * Derives the category and the badge that an event card shows. Both category functions share one
 * table that folds finer categories into card categories, but they differ in what they do with a
 * word outside it. The badge depends on the event's time status first, then on its sales status,
 * and last on what the event itself records.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { isKeyOf } from '@/core/values/read';

import {
  getCanonicalEventCategory,
  normalizeBackendEventCategory,
  toCategoryKey,
} from '../categories/eventCategories';
import type { DiscoveryEvent } from '../discoveryEvent';
import { getEventTimeStatus } from '../time/eventTimeStatus';

export type EventBadgeType = 'featured' | 'new' | 'live' | 'happening_now' | 'starting_soon' | 'sold_out';

/**
 * Keeps some categories apart that the feed merges: `family` and `fitness` stay themselves here,
 * while the feed turns them into `community` and `sports`.
 */
const CARD_CATEGORIES = {
  sports: 'sports',
  soccer: 'sports',
  basketball: 'sports',
  baseball: 'sports',
  football: 'sports',
  hockey: 'sports',
  tennis: 'sports',
  golf: 'sports',
  fitness: 'fitness',
  wellness: 'fitness',
  family: 'family',
  arts: 'art',
  art: 'art',
  music: 'music',
  food_drink: 'food',
  food: 'food',
  nightlife: 'nightlife',
  community: 'community',
  festival: 'festival',
  watch_party: 'watch_party',
  fan_zone: 'fan_zone',
  general_event: 'general_event',
  fan_meetup: 'fan_meetup',
};

/**
 * Tags are only trimmed and lowered before the lookup, so the hyphenated spelling needs its own
 * entry.
 */
const FAN_ZONE_TAGS = new Set(['fan_zone', 'fan-zone', 'official_fan_zone']);

export function getEventCardCategoryId(event: DiscoveryEvent): string {
  const canonical = getCanonicalEventCategory(event);
  // A stored `soccer` gives `sports`. A stored `general` isn't in the table, so the event's own
  // category is used.
  return isKeyOf(CARD_CATEGORIES, canonical) ? CARD_CATEGORIES[canonical] : event.category;
}

/**
 * For a bare category value without an event. `culture` isn't in the table, so the feed's mapping
 * makes it `art`; an unknown word ends as `community`.
 */
export function resolveEventCardCategory(recorded: unknown): string {
  const key = toCategoryKey(recorded);
  return isKeyOf(CARD_CATEGORIES, key) ? CARD_CATEGORIES[key] : normalizeBackendEventCategory(key);
}

export function isFanZoneEvent({ category, trustBadge, featureTags = [] }: DiscoveryEvent): boolean {
  return (
    category === 'fan_zone' ||
    trustBadge === 'official_fan_zone' ||
    featureTags.some((tag) => FAN_ZONE_TAGS.has(trimToLowerCase(tag)))
  );
}

/** Uses the current time, since the status of a cached event may be outdated. */
export function resolveEventBadgeType(
  event: DiscoveryEvent,
  now = currentDate(),
): EventBadgeType | undefined {
  const timeStatus = getEventTimeStatus(event, now);
  // Comes before the sold-out check, so a past event has no badge even if it sold out.
  if (timeStatus === 'past') return undefined;
  // Being sold out outranks the time badges: a live, sold-out event shows `sold_out`.
  if (event.sourcePayload?.watch_event_status === 'sold_out') return 'sold_out';
  if (timeStatus === 'live') return 'happening_now';
  if (timeStatus === 'starting_soon') return 'starting_soon';
  return event.isFeatured ? 'featured' : event.badge;
}
