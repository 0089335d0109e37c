/*
 * Decides which clusters a layer of the globe shows and which notice goes with it. The activity
 * layers replace the event count of each city with a count from the loaded activity, while the
 * other layers work from the clusters' own values. The filter doesn't check whether the activity
 * is ready: without it, those counts are 0 and the layer is empty. resolveGlobePresentationFilter
 * covers that time by turning such a layer into 'all'.
 */
import { sortByDescending } from '@/core/values/lists';
import { type CityCluster, isCountryCluster, resolveClusterCityKey } from '@/domain/map/clusters/mapClusters';

import { resolveCityPinState } from './bubbles/pinState';
import type { GlobeActivityStatus, GlobeCityActivityMap } from './cityActivity';

export const GLOBE_LAYER_FILTERS = ['all', 'for_you', 'tonight', 'growing', 'active'] as const;
export type GlobeLayerFilter = (typeof GLOBE_LAYER_FILTERS)[number];
export const PRIMARY_GLOBE_LAYER_FILTERS: readonly GlobeLayerFilter[] = ['all', 'tonight', 'active'];

type LayerOptions = { preferredCategories?: ReadonlySet<string>; cityActivity?: GlobeCityActivityMap | null };

const MAX_ACTIVITY_CITIES = 16;
const MAX_CITIES_WITHOUT_TASTE = 12;
const PREFERRED_CATEGORY_POINTS = 2000;

/**
 * The keys are in lower case because the lookup lowers its input. An interest that is not listed
 * adds no category.
 */
const GLOBE_CATEGORIES_BY_INTEREST = new Map([
  ['sports', ['sports', 'watch_party', 'fan_zone']],
  ['music', ['music']],
  ['nightlife', ['nightlife']],
  ['food', ['food']],
  ['food_drink', ['food']],
  ['arts_culture', ['art', 'community']],
  ['wellness', ['community']],
  ['family', ['community']],
  ['lgbtq', ['nightlife', 'community']],
  ['other', ['community']],
]);

const NOTICES = {
  refreshing: { plain: 'activityStale', timed: 'activityStaleWithTimestamp' },
  unavailable: { plain: 'activityUnavailable', timed: 'activityUnavailableWithTimestamp' },
  error: { plain: 'errorShowingAll', timed: 'errorWithTimestamp' },
} as const;

const isActivityLayer = (filter: GlobeLayerFilter) => filter === 'tonight' || filter === 'active';

/**
 * The key is lowered for the lookup, so the activity map must have lower-case keys.
 */
export function readCityActivity(cluster: CityCluster, activity: GlobeCityActivityMap | null | undefined) {
  return activity?.get(resolveClusterCityKey(cluster).toLowerCase());
}

/** The globe shows every city until a layer's counts are loaded. `keepFilter` keeps the layer during a reload. */
export function resolveGlobePresentationFilter(
  filter: GlobeLayerFilter,
  status: GlobeActivityStatus,
  keepFilter = false,
): GlobeLayerFilter {
  return isActivityLayer(filter) && status !== 'ready' && !keepFilter ? 'all' : filter;
}

export function preferredGlobeCategoriesFromInterests(
  interests: readonly { category: string }[] = [],
): Set<string> {
  return new Set(
    interests.flatMap(
      ({ category }) => GLOBE_CATEGORIES_BY_INTEREST.get(category.trim().toLowerCase()) ?? [],
    ),
  );
}

export function tagVerifiedHappeningNowClusters(
  clusters: readonly CityCluster[],
  activity: GlobeCityActivityMap,
): CityCluster[] {
  // A city without activity gets 0, which also replaces a count left from an earlier pass.
  return clusters.map((cluster) => ({
    ...cluster,
    verifiedHappeningNowCount: readCityActivity(cluster, activity)?.happeningNowCount ?? 0,
  }));
}

function rankAboveZero(
  cities: readonly CityCluster[],
  scoreOf: (city: CityCluster) => number,
): CityCluster[] {
  return sortByDescending(cities, scoreOf).filter((city) => scoreOf(city) > 0);
}

function hasGrown(city: CityCluster): boolean {
  const state = resolveCityPinState({ ...city, cityKey: resolveClusterCityKey(city) });
  return state === 'growing' || state === 'live';
}

export function filterGlobeClustersForLayer(
  clusters: CityCluster[],
  filter: GlobeLayerFilter,
  { preferredCategories, cityActivity }: LayerOptions = {},
): CityCluster[] {
  // Only this layer keeps the country clusters, and it returns the caller's own array.
  if (filter === 'all') return clusters;
  const cities = clusters.filter((cluster) => !isCountryCluster(cluster));
  if (filter === 'growing') return cities.filter(hasGrown);

  if (isActivityLayer(filter)) {
    const count = filter === 'tonight' ? 'tonightCount' : 'happeningNowCount';
    // The count is replaced before the ranking, so the number shown and the order agree. A city
    // without activity gets 0 and is dropped by rankAboveZero.
    const counted = cities.map((city) => ({
      ...city,
      eventCount: readCityActivity(city, cityActivity)?.[count] ?? 0,
    }));
    return rankAboveZero(counted, ({ eventCount }) => eventCount).slice(0, MAX_ACTIVITY_CITIES);
  }

  // Without preferences, cities are ranked by events alone and those with 0 events may appear.
  if (!preferredCategories?.size) {
    return sortByDescending(cities, ({ eventCount }) => eventCount).slice(0, MAX_CITIES_WITHOUT_TASTE);
  }
  // A preferred city with 5 events and score 10 gets 2015 points and comes before another with 200
  // events. Cities of other categories stay in the list as long as their points are above 0, and
  // there is no limit on its length.
  return rankAboveZero(
    cities,
    ({ dominantCategory, eventCount, pulseScore = 0 }) =>
      (preferredCategories.has(dominantCategory) ? PREFERRED_CATEGORY_POINTS : 0) + eventCount + pulseScore,
  );
}

export function getGlobeActivityNoticeKey(
  status: GlobeActivityStatus,
  filter: GlobeLayerFilter,
  isEmpty: boolean,
  hasTimestamp = false,
) {
  // These three statuses give a notice on every layer. The later checks concern the activity
  // layers only, where an empty 'tonight' ends in 'empty_tonight'.
  if (status === 'refreshing' || status === 'unavailable' || status === 'error') {
    return `home.map.globeLayerStatus.${NOTICES[status][hasTimestamp ? 'timed' : 'plain']}` as const;
  }
  if (!isActivityLayer(filter)) return null;
  if (status !== 'ready') return 'home.map.globeLayerStatus.loadingShowingAll';
  return isEmpty ? (`home.map.globeLayerStatus.empty_${filter}` as const) : null;
}
