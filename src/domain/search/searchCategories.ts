import { t } from '@i18n/i18n';

import { isKeyOf } from '@/core/values/read';

import { isCategoryPlaceSearchQuery } from './intents/placeQueries';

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

/** No category means every kind of result. */
type Chosen = SearchCategory | null | undefined;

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

export function isPeopleSearchMode(category: Chosen, query: string): boolean {
  return category ? category === 'people' : /^\s*@[^\s@]/.test(query);
}

export function isDedicatedSearchMode(category: Chosen, query: string): boolean {
  return category === 'teams' || isPeopleSearchMode(category, query);
}

export function searchCategoryResetsOnClose(category: Chosen, query: string): boolean {
  return category === 'live' || isDedicatedSearchMode(category, query);
}

export function searchCategoryLabel(category: Chosen): string | null {
  return category ? t(`home.searchOverlay.categoryPills.${category}`) : null;
}

export function getSearchEmptyCopy({
  category,
  hasQuery,
  query: typed = '',
  city,
}: {
  category?: Chosen;
  hasQuery: boolean;
  query?: string;
  city?: string | null;
}): { title: string; body: string } {
  const query = typed.trim();
  if (hasQuery && (!category || category === 'venues') && isCategoryPlaceSearchQuery(query)) {
    return {
      title: t('sceneSearch.empty.venueCategoryTitle', {
        query,
        city: city?.trim() || t('sceneSearch.defaultCity'),
      }),
      body: t('sceneSearch.empty.venueCategoryBody'),
    };
  }
  if (category) {
    const form = hasQuery ? 'WithQuery' : 'Browse';
    return {
      title: t(`home.searchEmpty.${category}.title${form}`, { query }),
      body: t(`home.searchEmpty.${category}.body${form}`),
    };
  }
  if (!hasQuery)
    return { title: t('home.searchEmpty.defaultBrowseTitle'), body: t('home.searchEmpty.defaultBrowseBody') };
  return {
    title: query
      ? t('home.searchEmpty.defaultTitleWithQuery', { query })
      : t('home.searchEmpty.defaultTitle'),
    body: t('home.searchEmpty.defaultBodyWithQuery'),
  };
}
