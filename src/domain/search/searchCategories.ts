import { t } from '@i18n/i18n';

import { isKeyOf } from '@/core/values/read';

export const searchCategoryPills = [
  'cities',
  'venues',
  'events',
  'people',
  'teams',
  'live',
  'artists',
  'vibes',
] as const;
export type SearchCategory = (typeof searchCategoryPills)[number];

export type ChosenCategory = SearchCategory | null | undefined;

const SURFACE_CATEGORIES = {
  following: 'people',
  find_people: 'people',
  world_cup: 'teams',
  pulse: 'live',
  map: 'venues',
  globe: 'cities',
} as const;

export function defaultSearchCategoryForSurface(surface: string): SearchCategory | null {
  return isKeyOf(SURFACE_CATEGORIES, surface) ? SURFACE_CATEGORIES[surface] : null;
}

export function isPeopleSearchMode(category: ChosenCategory, query: string): boolean {
  return category ? category === 'people' : /^\s*@[^\s@]/.test(query);
}

export function isDedicatedSearchMode(category: ChosenCategory, query: string): boolean {
  return category === 'teams' || isPeopleSearchMode(category, query);
}

export function searchCategoryResetsOnClose(category: ChosenCategory, query: string): boolean {
  return category === 'live' || isDedicatedSearchMode(category, query);
}

export function searchCategoryLabel(category: ChosenCategory): string | null {
  return category ? t(`home.searchOverlay.categoryPills.${category}`) : null;
}
