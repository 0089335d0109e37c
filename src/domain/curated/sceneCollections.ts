/*
 * Groups the current events of one place into a collection of all events and one for each category
 * that has any. Events are first narrowed to the place and the main feed, and duplicates are
 * removed. Each collection then starts with a varied preview, followed by its remaining events. An
 * event may appear in several categories, so the category counts needn't add up to the total.
 */
import { currentDate } from '@/core/time/clock';
import { unique, uniqueBy } from '@/core/values/lists';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';
import { getMetroQueryCityKeys } from '@/domain/geography/markets/localAreas';
import { verifiedExactCityQueryKeys } from '@/domain/geography/scope/exactCityKeys';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { getMapEventDiscoveryLenses, isExtendedMapCategory } from '@/domain/map/lenses/eventLenses';

import {
  type CuratedNeighborhoodScope,
  curatedEventMatchesNeighborhood,
  hasReviewedPhysicalNeighborhoodEvidence,
} from './neighborhoodEvidence';

/**
 * The order decides ties: categories with equally many events keep the order they have here.
 */
const SCENE_COLLECTION_CATEGORIES = [
  'music',
  'nightlife',
  'food',
  'art',
  'sports',
  'festival',
  'community',
  'watch_party',
  'fan_zone',
  'fitness',
  'family',
  'coffee',
  'volunteering',
  'outdoor',
  'coworking',
  'markets',
  'comedy',
  'classes',
  'experiences',
] as const;
export type SceneCollectionCategory = (typeof SCENE_COLLECTION_CATEGORIES)[number];

/** A group of events in one place: all of them, or one category. */
export type LocationSceneCollection = {
  id: string;
  category: SceneCollectionCategory | null;
  totalCount: number;
  /** All events of the group. The first few are as varied as possible. */
  events: DiscoveryEvent[];
};

type SceneArea = { areaKey?: string | null; neighborhood?: CuratedNeighborhoodScope | null };

export const PREVIEW_SIZE = 8;

function fitsCategory(event: DiscoveryEvent, category: SceneCollectionCategory): boolean {
  // Fitness and family go by the canonical category, which can differ from the event's own. An
  // event stored as sports but canonically fitness is shown under fitness and kept out of sports.
  const canonical = getCanonicalEventCategory(event);
  if (category === 'fitness' || category === 'family') return canonical === category;
  if (category === 'festival') return getMapEventDiscoveryLenses(event).includes('festivals');
  if (category === 'art' || !isExtendedMapCategory(category)) {
    const belongsElsewhere =
      (category === 'sports' && canonical === 'fitness') ||
      (category === 'community' && canonical === 'family');
    return event.category === category && !belongsElsewhere;
  }
  // The remaining categories rely on the map's lenses, so one event can fit more than one of them.
  return getMapEventDiscoveryLenses(event).includes(category);
}

/** Selects events from as many categories and venues as possible, and keeps their order. */
export function buildVariedPreview(
  events: readonly DiscoveryEvent[],
  limit = PREVIEW_SIZE,
): DiscoveryEvent[] {
  if (events.length <= limit) return [...events];
  // Only the start of the list is considered, which bounds the work: 96 events for a limit of 8,
  // and at least 48 for smaller limits.
  const candidates = events.slice(0, Math.max(48, 12 * limit)).map((event) => {
    const canonical = getCanonicalEventCategory(event);
    const isOwnKind = canonical === 'fitness' || canonical === 'family';
    return {
      event,
      kind: isOwnKind ? canonical : event.category,
      venue: (event.watchPlaceId || event.venue.id || event.venue.name || '').trim().toLowerCase(),
    };
  });

  const chosen = new Set<DiscoveryEvent>();
  const kinds = new Set<string>();
  const venues = new Set<string>();
  // Each pass is less strict than the first: new category and new venue, then new category, then
  // new venue, then anything. Take a limit of 2 and music at X, music at Y, food at X. The first
  // pass takes only the music at X, and the second adds the food.
  const passes: ((candidate: (typeof candidates)[number]) => boolean)[] = [
    ({ kind, venue }) => !kinds.has(kind) && !(venue && venues.has(venue)),
    ({ kind }) => !kinds.has(kind),
    ({ venue }) => venue !== '' && !venues.has(venue),
    () => true,
  ];
  for (const isWelcome of passes) {
    for (const candidate of candidates) {
      // The sets grow while a pass runs, so each choice affects the candidates after it.
      if (chosen.size === limit || chosen.has(candidate.event) || !isWelcome(candidate)) continue;
      chosen.add(candidate.event);
      kinds.add(candidate.kind);
      if (candidate.venue) venues.add(candidate.venue);
    }
  }
  // Reading the candidates again restores the original order, which the passes may have broken.
  return candidates.flatMap(({ event }) => (chosen.has(event) ? [event] : []));
}

export function deriveLocationSceneCollections(
  events: readonly DiscoveryEvent[],
  cityKey: string,
  { areaKey, neighborhood }: SceneArea = {},
  now = currentDate(),
): LocationSceneCollection[] {
  const city = getSupportedCity(cityKey.trim().toLowerCase());
  if (!city) return [];

  // A city without a parent also covers the keys of its metro. A city with a parent keeps to its
  // own.
  const cityKeys = [
    ...verifiedExactCityQueryKeys(city),
    ...(city.parentCityKey ? [] : getMetroQueryCityKeys(city.cityKey)),
  ];
  const isInPlace = (event: DiscoveryEvent) => {
    // For a whole city, the event's city key is enough. An area or neighbourhood takes the
    // stricter path below.
    if (!areaKey && !neighborhood) return cityKeys.includes(event.cityKey?.trim().toLowerCase() ?? '');
    const { boroughKey = null, neighborhoodKey = null, admin1Key: regionCode = null } = event;
    const hasEvidence = hasReviewedPhysicalNeighborhoodEvidence({
      watchPlaceId: event.watchPlaceId,
      neighborhoodKey,
      locationSource: event.locationSource,
      locationConfidence: event.locationConfidence ?? null,
    });
    const locality = { boroughKey, cityKey: event.cityKey, neighborhoodKey, regionCode };
    // A neighbourhood takes precedence over areaKey. Borough keys may contain underscores where
    // area keys have hyphens, so "staten_island" is compared as "staten-island".
    const isInArea = neighborhood
      ? curatedEventMatchesNeighborhood(locality, neighborhood)
      : boroughKey?.replaceAll('_', '-') === areaKey;
    // Both conditions must hold. A matching place alone doesn't admit the event.
    return hasEvidence && isInArea;
  };
  // The backend id is preferred, so copies of one event with different local ids are merged.
  const local = uniqueBy(
    events.filter((event) => isInPlace(event) && isMainFeedEvent(event, now)),
    (event) => event.backendEventId?.trim() || event.id,
  );
  if (local.length === 0) return [];

  const scope = areaKey || city.cityKey;
  const collect = (category: SceneCollectionCategory | null, members: DiscoveryEvent[]) => ({
    id: `city-live:${scope}:${category ?? 'all'}`,
    category,
    totalCount: members.length,
    events: unique([...buildVariedPreview(members), ...members]),
  });
  // With a single event, a category collection would only repeat it.
  if (local.length === 1) return [collect(null, local)];
  const categories = SCENE_COLLECTION_CATEGORIES.map((category) =>
    collect(
      category,
      local.filter((event) => fitsCategory(event, category)),
    ),
  );
  // The collection of all events stays first, outside the sort by size.
  return [
    collect(null, local),
    ...categories.filter(({ totalCount }) => totalCount > 0).sort((a, b) => b.totalCount - a.totalCount),
  ];
}
