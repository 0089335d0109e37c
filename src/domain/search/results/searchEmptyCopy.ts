import { t } from '@i18n/i18n';

import { isCategoryPlaceSearchQuery } from '../intents/placeQueries';
import type { ChosenCategory } from '../searchCategories';

export function getSearchEmptyCopy({
  category,
  hasQuery,
  query: typed = '',
  city,
}: {
  category?: ChosenCategory;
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
