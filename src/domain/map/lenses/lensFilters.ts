/*
 * Decides which map filters a pin passes, ranks pins and summarises a filter run.
 * pinMatchesMapFilter is the entry point: it tries the named tests in LENS_TESTS first, then the
 * event category lenses, then the extended categories, and rejects other names. Most lens tests
 * combine what the pin's events say with what its place fields say, and either is enough. Ranking
 * reads the time once, so its pins are measured at the same instant.
 */
import { currentTime } from '@/core/time/clock';
import { isKeyOf } from '@/core/values/read';
import { toCategoryKey } from '@/domain/events/categories/eventCategories';
import { matchesGeneralVenueMapFilter } from '@/domain/places/generalVenueFilters';
import { scoreMapPinForDiscovery } from '@/domain/ranking/scores/rankScore';

import {
  isLiveSceneMapPin,
  isSinglePlaceMapPin,
  isWatchSpotMapPin,
  type MapPin,
  pinHasChip,
} from '../pins/mapPin';
import { lensKeepsEventCategory, lensKeepsPlaceKind } from './categoryFilters';
import { EXTENDED_MAP_CATEGORIES, isExtendedMapCategory } from './eventLenses';
import {
  computeMapEntityActivityBreakdown,
  filterPinsForActiveCategory,
  pinQualifiesAsActive,
  pinStartedWithin,
} from './pinActivity';
import {
  filterPinsForChillCategory,
  filterPinsForCommunityCategory,
  filterPinsForFriendsCategory,
  filterPinsForLiveCategory,
  pinHasChillSignal,
  pinHasCommunitySignal,
  pinHasFriendsGoing,
} from './pinSignals';

const PRIMARY_MAP_FILTERS = ['all', 'friends', 'live', 'active'] as const;
export const GENERIC_EMPTY_MAP_LENSES = [
  'fan_zones',
  'bars_pubs',
  'watch_parties',
  'sports',
  'music',
  'nightlife',
  'food',
  ...EXTENDED_MAP_CATEGORIES,
] as const;
export const MORE_MAP_CATEGORIES = ['community', 'chill', ...GENERIC_EMPTY_MAP_LENSES] as const;
export const MAP_FILTER_CATEGORIES = [...PRIMARY_MAP_FILTERS, ...MORE_MAP_CATEGORIES] as const;
export type MapFilterCategory = (typeof MAP_FILTER_CATEGORIES)[number];

const EVENT_CATEGORY_LENSES = ['sports', 'music', 'nightlife', 'food'];
const LIVE_WINDOW_MINUTES = 240;
/**
 * Each .? allows one optional character, so 'fan zone', 'fan-zone' and 'fanzone' all match.
 * Without the g flag, test keeps no position between calls.
 */
const PUBLIC_SCREEN_WORDS = /fan.?zone|(?:public|big|outdoor).?screen|watch.?party/i;
const EXCLUSION_SAMPLE_SIZE = 5;

const showsFriends = (pin: MapPin) => pinHasFriendsGoing(pin) || pinHasChip(pin, 'Friends');

function listEventCategories(pin: MapPin): string[] {
  // An empty list falls back to the primary category just as a missing one does; ?? would let the
  // empty list through and the pin would match no event lens.
  const categories = pin.eventCategories?.length ? pin.eventCategories : [pin.primaryEventCategory];
  return categories.map(toCategoryKey);
}

function hasEventsForLens(pin: MapPin, lens: string): boolean {
  return listEventCategories(pin).some((category) => lensKeepsEventCategory(lens, category));
}

function isPlaceForLens({ placeCategory, venueType }: MapPin, lens: string): boolean {
  // Both fields are tried, so a vague placeCategory such as 'venue' doesn't hide a venueType that
  // matches.
  return (
    matchesGeneralVenueMapFilter(lens, placeCategory, venueType) ||
    [placeCategory, venueType].some((kind) => lensKeepsPlaceKind(lens, toCategoryKey(kind)))
  );
}

export function pinMatchesEventCategory(pin: MapPin, category: string): boolean {
  return listEventCategories(pin).includes(category);
}

export function pinMatchesPublicScreens(pin: MapPin): boolean {
  return (
    hasEventsForLens(pin, 'fan_zones') ||
    isPlaceForLens(pin, 'fan_zones') ||
    PUBLIC_SCREEN_WORDS.test([pin.matchLabel, ...pin.chipTags, ...pin.vibeTags].join(' '))
  );
}

export function pinMatchesBarsPubs(pin: MapPin): boolean {
  return hasEventsForLens(pin, 'bars_pubs') || isPlaceForLens(pin, 'bars_pubs');
}

export function pinMatchesWatchParties(pin: MapPin): boolean {
  return hasEventsForLens(pin, 'watch_parties') || isPlaceForLens(pin, 'watch_parties');
}

/**
 * The satisfies clause checks the signatures but keeps the exact keys, which lets
 * pinMatchesMapFilter index the object after isKeyOf. Tests that take only the pin ignore the time
 * they are given.
 */
const LENS_TESTS = {
  all: () => true,
  friends: showsFriends,
  // A pin that isn't a live scene still passes for four hours after its start; an undated pin can
  // pass only as a live scene.
  live: (pin, now) => isLiveSceneMapPin(pin) || pinStartedWithin(pin, LIVE_WINDOW_MINUTES, now),
  active: pinQualifiesAsActive,
  community: pinHasCommunitySignal,
  chill: pinHasChillSignal,
  fan_zones: pinMatchesPublicScreens,
  bars_pubs: pinMatchesBarsPubs,
  watch_parties: pinMatchesWatchParties,
} satisfies Record<string, (pin: MapPin, now: number) => boolean>;

export function pinMatchesMapFilter(pin: MapPin, category: string, now = currentTime()): boolean {
  if (isKeyOf(LENS_TESTS, category)) return LENS_TESTS[category](pin, now);
  if (EVENT_CATEGORY_LENSES.includes(category)) {
    return pinMatchesEventCategory(pin, category) || isPlaceForLens(pin, category);
  }
  if (!isExtendedMapCategory(category)) return false;
  // A watch spot is judged by its place fields. Other pins are judged by the categories stored on
  // them, so an event pin at a park is not 'outdoor' just because of its venue.
  return isWatchSpotMapPin(pin)
    ? isPlaceForLens(pin, category)
    : (pin.discoveryFilterCategories ?? []).includes(category);
}

function measureFilterStrength(pin: MapPin, now: number): number {
  const activity = pin.activityScore ?? computeMapEntityActivityBreakdown(pin, now).total;
  return activity + (showsFriends(pin) ? 25 : 0) + (isLiveSceneMapPin(pin) ? 20 : 0);
}

export function rankMapPinsForFilter(pins: readonly MapPin[], now = currentTime()): MapPin[] {
  const context = { now: new Date(now) };
  // Scores are worked out before sorting, not in each comparison. Strength settles equal scores,
  // then the number going; pins equal in all three keep their input order, as sort is stable. The
  // input array itself is not reordered.
  return pins
    .map((pin) => ({
      pin,
      score: scoreMapPinForDiscovery(pin, context),
      strength: measureFilterStrength(pin, now),
    }))
    .sort((a, b) => b.score - a.score || b.strength - a.strength || b.pin.goingCount - a.pin.goingCount)
    .map(({ pin }) => pin);
}

export type MapFilterDiagnostics = ReturnType<typeof buildMapFilterDiagnostics>;

export function buildMapFilterDiagnostics({
  filter,
  universe,
  matched,
  rendered,
}: { filter: string } & Record<'universe' | 'matched' | 'rendered', readonly MapPin[]>) {
  // Array filter also passes the index, so a test given here must depend on the pin alone.
  // pinQualifiesAsActive would read that index as its time; the active count goes through
  // filterPinsForActiveCategory instead.
  const count = (test: (pin: MapPin) => boolean) => universe.filter(test).length;
  const matchedIds = new Set(matched.map(({ id }) => id));
  const excluded = filter === 'all' ? [] : universe.filter(({ id }) => !matchedIds.has(id));
  return {
    filter,
    candidateCount: universe.length,
    matchedCount: matched.length,
    renderedCount: rendered.length,
    sourceBreakdown: {
      events: count((pin) => !isSinglePlaceMapPin(pin)),
      spots: count((pin) => isSinglePlaceMapPin(pin) || Boolean(pin.placeCategory)),
      live: filterPinsForLiveCategory(universe).length,
      friends: filterPinsForFriendsCategory(universe).length,
      community: filterPinsForCommunityCategory(universe).length,
      chill: filterPinsForChillCategory(universe).length,
      active: filterPinsForActiveCategory(universe).length,
    },
    exclusionSample: excluded
      .slice(0, EXCLUSION_SAMPLE_SIZE)
      .map(({ id, venueName }) => `${id}:${venueName}`),
  };
}
