import { uniqueBy } from '@/core/values/lists';

import type { EventSearchResult } from '../searchResult';

/** `scope` is the search in which the events were picked. */
export interface SearchComparisonSelection {
  scope: string;
  eventIds: readonly string[];
}

export const COMPARED_EVENT_COUNT = 2;
const NOTHING: readonly string[] = [];

const isUsableId = (id: string) => id !== '' && id === id.trim();

export function resolveSearchComparisonEvents(
  selectedIds: readonly string[],
  events: readonly EventSearchResult[],
): EventSearchResult[] {
  const candidates = uniqueBy(
    events.filter(({ eventId }) => isUsableId(eventId)),
    ({ eventId }) => eventId,
  );
  return [...new Set(selectedIds)]
    .flatMap((id) => candidates.find(({ eventId }) => eventId === id) ?? [])
    .slice(0, COMPARED_EVENT_COUNT);
}

/** Ignores a third event, so that it never replaces one of the two selected ones. */
export function toggleSearchComparisonSelection(
  selectedIds: readonly string[],
  pressedId: string,
  events: readonly EventSearchResult[],
): string[] {
  const ids = resolveSearchComparisonEvents(selectedIds, events).map(({ eventId }) => eventId);
  if (ids.includes(pressedId)) return ids.filter((id) => id !== pressedId);
  const isCandidate = resolveSearchComparisonEvents([pressedId], events).length > 0;
  return isCandidate && ids.length < COMPARED_EVENT_COUNT ? [...ids, pressedId] : ids;
}

export function resolveScopedSearchComparisonIds(
  selection: SearchComparisonSelection | null,
  scope: string,
): readonly string[] {
  return selection?.scope === scope ? selection.eventIds : NOTHING;
}
