import { sortByDescending } from '@/core/values/lists';
import { isEventHappeningNow } from '@/domain/discovery/filters/quickFilters';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import type { GlobalSearchResult } from '../searchResult';
import { searchResultKey } from '../searchResults';
import { eventMatchesSceneSearchTime } from './sceneScopeMatching';
import type { SceneSearchReason } from './scoreBreakdown';

export type SceneSearchScoredItem = {
  result: GlobalSearchResult;
  score: number;
  reasons: SceneSearchReason[];
  sourceEvent?: DiscoveryEvent;
};

export type SceneSearchGroupId =
  | 'best_matches'
  | 'happening_tonight'
  | 'watch_parties'
  | 'places'
  | 'live_pulse'
  | 'suggested_nearby'
  | 'interest_rising';
export type SceneSearchGroup = { id: SceneSearchGroupId; items: SceneSearchScoredItem[] };

const GROUP_CAPS = {
  best_matches: 4,
  happening_tonight: 8,
  watch_parties: 8,
  places: 8,
  live_pulse: 6,
  suggested_nearby: 8,
} as const;

export function buildGroups(
  bestMatches: readonly SceneSearchScoredItem[],
  events: readonly SceneSearchScoredItem[],
  places: readonly SceneSearchScoredItem[],
  now: Date,
): SceneSearchGroup[] {
  const eventsThat = (holds: (event: DiscoveryEvent) => boolean) =>
    events.filter(({ sourceEvent }) => sourceEvent && holds(sourceEvent));
  const candidates: Record<keyof typeof GROUP_CAPS, readonly SceneSearchScoredItem[]> = {
    best_matches: bestMatches,
    happening_tonight: eventsThat((event) =>
      eventMatchesSceneSearchTime(event, 'tonight', event.cityKey, now),
    ),
    watch_parties: eventsThat(isWatchPartyEvent),
    places,
    live_pulse: eventsThat((event) => isEventHappeningNow(event, now)),
    suggested_nearby: sortByDescending(
      [...events, ...places].filter(({ reasons }) => reasons.includes('near_you')),
      ({ score }) => score,
    ),
  };

  const seen = new Set<string>();
  const groupIds = Object.keys(GROUP_CAPS) as (keyof typeof GROUP_CAPS)[];
  return groupIds.flatMap((id) => {
    const items: SceneSearchScoredItem[] = [];
    for (const item of candidates[id]) {
      const key = searchResultKey(item.result);
      if (items.length === GROUP_CAPS[id]) break;
      if (!seen.has(key)) items.push(item);
      seen.add(key);
    }
    return items.length > 0 ? [{ id, items }] : [];
  });
}
