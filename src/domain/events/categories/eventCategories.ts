/*
 * Translates category words from stored events and from users into the fixed sets that the feed
 * and the create form use. Each lookup first passes through `toCategoryKey`, so spelling
 * differences in case, spaces and hyphens don't matter. The create form reuses the feed's mapping
 * as a late step, after its own categories and aliases. Search instead keeps the stored category,
 * which can be finer than the feed's.
 */
import { trimToLowerCase } from '@/core/text/trim';

import type { DiscoveryEvent } from '../discoveryEvent';

export type MobileEventCategory =
  | 'music'
  | 'sports'
  | 'nightlife'
  | 'community'
  | 'art'
  | 'food'
  | 'festival'
  | 'watch_party'
  | 'fan_zone';

export const CREATE_EVENT_CATEGORIES = [
  'sports',
  'music',
  'nightlife',
  'food',
  'community',
  'watch_party',
  'fan_meetup',
  'general_event',
] as const;
export type CreateEventCategory = (typeof CREATE_EVENT_CATEGORIES)[number];

export const BACKEND_EVENT_CATEGORY_KEYS = [
  'music',
  'sports',
  'soccer',
  'family',
  'fitness',
  'nightlife',
  'community',
  'arts',
  'food_drink',
  'festival',
  'general',
] as const;
export type BackendEventCategory = (typeof BACKEND_EVENT_CATEGORY_KEYS)[number];

/**
 * The `Record` type makes the compiler demand an entry here for each key added to
 * `BACKEND_EVENT_CATEGORY_KEYS`.
 */
export const BACKEND_EVENT_CATEGORY_TO_MOBILE: Record<BackendEventCategory, MobileEventCategory> = {
  music: 'music',
  sports: 'sports',
  soccer: 'sports',
  family: 'community',
  fitness: 'sports',
  nightlife: 'nightlife',
  community: 'community',
  arts: 'art',
  food_drink: 'food',
  festival: 'festival',
  general: 'community',
};

/**
 * A `Map` has no inherited keys, so a word such as `constructor` is simply unknown.
 */
const MOBILE_CATEGORIES = new Map(
  Object.entries<MobileEventCategory>({
    ...BACKEND_EVENT_CATEGORY_TO_MOBILE,
    culture: 'art',
    arts_and_culture: 'art',
    arts_theatre: 'art',
    arts_culture: 'art',
    art: 'art',
    food: 'food',
    drink: 'food',
    watch_party: 'watch_party',
    world_cup_watch_party: 'watch_party',
    world_cup_venue_promo: 'watch_party',
    fan_zone: 'fan_zone',
  }),
);

/** Words for which the create form needs a different category than the tables above give. */
const CREATE_CATEGORY_ALIASES = new Map<string, CreateEventCategory>([
  ['general', 'general_event'],
  ['general_event_category', 'general_event'],
  ['local_event', 'general_event'],
  ['ticketed_event', 'general_event'],
  ['watchparty', 'watch_party'],
  ['fanmeetup', 'fan_meetup'],
  ['food_&_drink', 'food'],
]);

const KEY_SEPARATORS = /[\s-]+/g;

export type CategorizedEvent = Partial<Pick<DiscoveryEvent, 'category' | 'sourcePayload'>>;

/**
 * `Watch-Party` becomes `watch_party`. A run of spaces and hyphens gives one underscore, but other
 * signs stay: `Food & Drink` becomes `food_&_drink`.
 */
export function toCategoryKey(value: unknown): string {
  return trimToLowerCase(value).replace(KEY_SEPARATORS, '_');
}

/** The stored category. It can be finer than `category`, such as "soccer" for "sports". */
export function getCanonicalEventCategory(event: CategorizedEvent): string | null {
  return toCategoryKey(event.sourcePayload?.event_category) || null;
}

/**
 * A stored `soccer` shown as `sports` gives `soccer sports`, so either word finds the event.
 */
export function getSearchableEventCategory(
  event: Pick<DiscoveryEvent, 'category' | 'sourcePayload'>,
): string {
  const recorded = getCanonicalEventCategory(event);
  if (!recorded) return event.category;
  // Leave out the broader category for these. Otherwise, a search for sports would find yoga classes, and one for
  // community events would find children's shows.
  const standsAlone = recorded === 'fitness' || recorded === 'family' || recorded === event.category;
  return standsAlone ? recorded : `${recorded} ${event.category}`;
}

export function normalizeBackendEventCategory(value: unknown): MobileEventCategory {
  return MOBILE_CATEGORIES.get(toCategoryKey(value)) ?? 'community';
}

/**
 * Tells a real `community` from the fallback, which `normalizeBackendEventCategory` can't show.
 */
export function isKnownBackendEventCategory(value: unknown): boolean {
  return MOBILE_CATEGORIES.has(toCategoryKey(value));
}

function findCreateCategory(key: string): CreateEventCategory | undefined {
  return CREATE_EVENT_CATEGORIES.find((category) => category === key);
}

export function normalizeCreateEventCategory(
  value: unknown,
  fallback: CreateEventCategory = 'general_event',
): CreateEventCategory {
  const key = toCategoryKey(value);
  const mobile = normalizeBackendEventCategory(key);
  // The fallback serves blank values and fan zones, which the form doesn't offer. Other unknown
  // words end as `community` below.
  if (!key || mobile === 'fan_zone') return fallback;
  // The aliases must come before the feed's category: `general` maps to `community` in the feed,
  // but the form needs `general_event`. `soccer` passes the first two steps and becomes `sports`
  // through the feed; `festival` has no match in the form and becomes `community`.
  return (
    findCreateCategory(key) ?? CREATE_CATEGORY_ALIASES.get(key) ?? findCreateCategory(mobile) ?? 'community'
  );
}
