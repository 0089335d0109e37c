/*
 * Picks the places that a map starts from. They are sorted by the member's taste, the best by city
 * rank are moved to the front, and siblings at the same address are then added.
 */
import { uniqueBy } from '@/core/values/lists';
import {
  DISCOVERY_MAP_GLOBAL_SPOTS_PER_CITY_RANK,
  DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import { injectSameAddressGroupSiblings } from '@/domain/places/sameAddressGroups';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { personalizeDiscoveryWatchPlaces } from '@/domain/ranking/scores/memberScore';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

export function preserveTopRankedMapPlaces(
  ranked: readonly WatchPlace[],
  personalized: readonly WatchPlace[],
  { limit, preserveThroughRank }: { limit: number; preserveThroughRank: number },
): WatchPlace[] {
  // A place without a rank counts as 0 and stays out of the top group, whose ranks start at 1.
  const rankOf = (place: WatchPlace) => place.city_rank ?? 0;
  const top = ranked
    .filter((place) => rankOf(place) >= 1 && rankOf(place) <= preserveThroughRank)
    .sort((a, b) => rankOf(a) - rankOf(b));
  // The top places stand first, so the limit cuts the personalized ones before them.
  return uniqueBy([...top, ...personalized], ({ id }) => id).slice(0, limit);
}

export function selectFoundationPlaces(rows: readonly WatchPlace[], weights: UserDiscoveryWeights) {
  const limit = DISCOVERY_SPOTS_MAP_DISPLAY_LIMIT;
  const ranking = personalizeDiscoveryWatchPlaces(rows, weights, { limit });
  const kept = preserveTopRankedMapPlaces(rows, ranking.items, {
    limit,
    preserveThroughRank: DISCOVERY_MAP_GLOBAL_SPOTS_PER_CITY_RANK,
  });
  // Gets the full rows as well, since `kept` no longer holds the places that the limit cut.
  return { ranking, places: injectSameAddressGroupSiblings(kept, rows) };
}
