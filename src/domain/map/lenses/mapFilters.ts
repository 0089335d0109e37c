/*
 * Answers which map filters a pin belongs to, and orders and explains the result. A category takes
 * one of three routes in pinMatchesMapFilter: a signal test, the rule for extended categories, or
 * a match of events and place kinds against the lens tables. buildMapFilterMembership runs the
 * same decision over the complete category list, so a filter added to that list needs a route that
 * can accept it. Ranking only reorders the pins it is given.
 */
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
import { computeMapEntityActivityBreakdown, pinQualifiesAsActive, pinStartedWithin } from './pinActivity';
import { pinHasChillSignal, pinHasCommunitySignal, pinHasFriendsGoing } from './pinSignals';

export const PRIMARY_MAP_FILTERS = ['all', 'friends', 'live', 'active'] as const;
export const MORE_MAP_FILTERS = [
  'community',
  'chill',
  'fan_zones',
  'bars_pubs',
  'watch_parties',
  'sports',
  'music',
  'nightlife',
  'food',
  ...EXTENDED_MAP_CATEGORIES,
] as const;
export const MAP_FILTER_CATEGORIES = [...PRIMARY_MAP_FILTERS, ...MORE_MAP_FILTERS] as const;
export type MapFilterCategory = (typeof MAP_FILTER_CATEGORIES)[number];

const LIVE_WINDOW_MINUTES = 240;
const PUBLIC_SCREEN_WORDS = /fan.?zone|(?:public|big|outdoor).?screen|watch.?party/i;
const EXCLUSION_SAMPLE_SIZE = 5;

/**
 * The chip counts as well as the number, so a pin marked 'Friends' passes with no count stored.
 */
const showsFriends = (pin: MapPin) => pinHasFriendsGoing(pin) || pinHasChip(pin, 'Friends');

const SIGNAL_TESTS = {
  all: () => true,
  friends: showsFriends,
  live: (pin, now) => isLiveSceneMapPin(pin) || pinStartedWithin(pin, LIVE_WINDOW_MINUTES, now),
  active: pinQualifiesAsActive,
  community: pinHasCommunitySignal,
  chill: pinHasChillSignal,
} satisfies Record<string, (pin: MapPin, now: number) => boolean>;

function hasEventsForLens(pin: MapPin, lens: string): boolean {
  const categories = pin.eventCategories?.length ? pin.eventCategories : [pin.primaryEventCategory];
  return categories.some((category) => lensKeepsEventCategory(lens, toCategoryKey(category)));
}

function isPlaceForLens({ placeCategory, venueType }: MapPin, lens: string): boolean {
  return (
    matchesGeneralVenueMapFilter(lens, placeCategory, venueType) ||
    [placeCategory, venueType].some((kind) => lensKeepsPlaceKind(lens, toCategoryKey(kind)))
  );
}

function mentionsPublicScreen({ matchLabel, chipTags, vibeTags }: MapPin): boolean {
  return PUBLIC_SCREEN_WORDS.test([matchLabel, ...chipTags, ...vibeTags].join(' '));
}

/** The last word on what a lens shows. */
export function pinMatchesMapFilter(pin: MapPin, category: string, now = Date.now()): boolean {
  if (isKeyOf(SIGNAL_TESTS, category)) return SIGNAL_TESTS[category](pin, now);
  if (isExtendedMapCategory(category)) {
    // Place fields count only for watch spots. Other pins need the category in
    // discoveryFilterCategories, and a pin without that list matches none of the extended
    // categories.
    return isWatchSpotMapPin(pin)
      ? isPlaceForLens(pin, category)
      : (pin.discoveryFilterCategories ?? []).includes(category);
  }
  // Events and place are alternatives: a pin of kind 'bar_pub' passes watch_parties with no watch
  // party on it. The text search is limited to fan_zones, so a chip such as 'Big screen' has no
  // effect on the other lenses of this branch.
  return (
    hasEventsForLens(pin, category) ||
    isPlaceForLens(pin, category) ||
    (category === 'fan_zones' && mentionsPublicScreen(pin))
  );
}

export function buildMapFilterMembership(pin: MapPin, now = Date.now()): Set<MapFilterCategory> {
  // One now serves the whole list, so 'live' and 'active' are judged at the same instant. The set
  // always holds 'all'.
  return new Set(MAP_FILTER_CATEGORIES.filter((category) => pinMatchesMapFilter(pin, category, now)));
}

function measureFilterStrength(pin: MapPin, now: number): number {
  // A stored score wins, even 0, since ?? replaces only null and undefined. The bonuses come on
  // top: a stored 12 with friends and a live scene gives 57.
  const activity = pin.activityScore ?? computeMapEntityActivityBreakdown(pin, now).total;
  return activity + (showsFriends(pin) ? 25 : 0) + (isLiveSceneMapPin(pin) ? 20 : 0);
}

export function rankMapPinsForFilter(pins: readonly MapPin[], now = Date.now()): MapPin[] {
  const context = { now: new Date(now) };
  // Both scores are computed before the sort compares them. Strength decides only between equal
  // discovery scores, and the number going only when strength is equal too.
  return pins
    .map((pin) => ({
      pin,
      score: scoreMapPinForDiscovery(pin, context),
      strength: measureFilterStrength(pin, now),
    }))
    .sort((a, b) => b.score - a.score || b.strength - a.strength || b.pin.goingCount - a.pin.goingCount)
    .map(({ pin }) => pin);
}

/** Explains in a log why a lens shows what it shows. */
export function buildMapFilterDiagnostics({
  filter,
  universe,
  matched,
  rendered,
}: { filter: string } & Record<'universe' | 'matched' | 'rendered', readonly MapPin[]>) {
  // The arrow passes on the pin alone. Given straight to filter, pinQualifiesAsActive would take
  // the array index as now and measure the start against it.
  const count = (test: (pin: MapPin) => boolean) => universe.filter((pin) => test(pin)).length;
  const matchedIds = new Set(matched.map(({ id }) => id));
  // Comparing ids instead of objects lets matched hold copies of the universe's pins.
  const excluded = filter === 'all' ? [] : universe.filter(({ id }) => !matchedIds.has(id));
  return {
    filter,
    candidateCount: universe.length,
    matchedCount: matched.length,
    renderedCount: rendered.length,
    sourceBreakdown: {
      events: count((pin) => !isSinglePlaceMapPin(pin)),
      spots: count((pin) => isSinglePlaceMapPin(pin) || Boolean(pin.placeCategory)),
      live: count(isLiveSceneMapPin),
      friends: count(pinHasFriendsGoing),
      community: count(pinHasCommunitySignal),
      chill: count(pinHasChillSignal),
      active: count(pinQualifiesAsActive),
    },
    exclusionSample: excluded
      .slice(0, EXCLUSION_SAMPLE_SIZE)
      .map(({ id, venueName }) => `${id}:${venueName}`),
  };
}
