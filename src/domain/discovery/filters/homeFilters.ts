import { currentDate } from '@/core/time/clock';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { type ActiveEventFilters, applyEventFilters } from './eventFilters';
import type { applyHomeTextFilter, HomeTextFilter } from './homeSearch';
import { type HomeQuickFilter, matchesHomeQuickFilter } from './quickFilters';

export type HomeEventFilterOptions = HomeTextFilter & {
  /** Loaded together with the search, because its word lists are too large for the app's start. */
  applyTextFilter?: typeof applyHomeTextFilter | null;
  eventCategory?: string | null;
  quickFilter?: HomeQuickFilter | null;
  activeFilters?: ActiveEventFilters;
  cityTimeZone?: string | null;
};

/** Fitness events have the category "sports", and family events "community", but they have filters of their own. */
export function matchesHomeEventCategory(event: DiscoveryEvent, category: string): boolean {
  const canonical = getCanonicalEventCategory(event);
  if (category === 'fitness' || category === 'family') return canonical === category;
  if (category === 'sports' && canonical === 'fitness') return false;
  if (category === 'community' && canonical === 'family') return false;
  return event.category === category;
}

export function applyHomeEventFilters(
  events: readonly DiscoveryEvent[],
  options: HomeEventFilterOptions,
  now = currentDate(),
): DiscoveryEvent[] {
  const { eventCategory, quickFilter, activeFilters, cityTimeZone: timeZone, originCoordinates } = options;
  const matching = (options.applyTextFilter?.(events, options, now) ?? events).filter(
    (event) =>
      matchesHomeQuickFilter(event, quickFilter, now, timeZone) &&
      (!eventCategory || matchesHomeEventCategory(event, eventCategory)),
  );
  return activeFilters
    ? applyEventFilters(matching, activeFilters, { now, timeZone, originCoordinates })
    : matching;
}

export function hasIntentionalHomeEventFilters(options: HomeEventFilterOptions): boolean {
  const { searchQuery, searchCategory, eventCategory, quickFilter, activeFilters = {} } = options;
  const choices: unknown[] = Object.values(activeFilters).flat();
  return (
    Boolean(searchQuery?.trim() || searchCategory || eventCategory || quickFilter) || choices.some(Boolean)
  );
}
