import { t } from '@i18n/i18n';

import { isCategoryPlaceSearchQuery } from '../intents/placeQueries';
import { nameSearchedCity } from '../scene/sceneCopy';
import type { SceneSearchLocation } from '../scene/sceneScopeMatching';
import type { ChosenCategory } from '../searchCategories';

export function getSearchEmptyCopy({
  category,
  hasQuery,
  query: typed = '',
  location = { locationMode: 'active_city' },
}: {
  category?: ChosenCategory;
  hasQuery: boolean;
  query?: string;
  location?: SceneSearchLocation;
}): { title: string; body: string } {
  const query = typed.trim();
  if (hasQuery && (!category || category === 'venues') && isCategoryPlaceSearchQuery(query)) {
    return {
      title: t('sceneSearch.empty.venueCategoryTitle', {
        query,
        city: nameSearchedCity(location, t),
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
