/*
 * Lists scenes around the discovery city, with filter chips, a search field and an empty message
 * that fits the situation. The filter goes into useFollowing, which returns the filtered items,
 * and the search then runs here on that result. The feed's anchor supplies the city, where it came
 * from and any travel dates, and these choose both the title and the empty text.
 */
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { searchFollowingItems } from '@/domain/following/followingFilters';
import { getFollowingListPresentation } from '@/domain/following/listPresentation';
import { getSurfaceJobEmptyHint } from '@/domain/following/surfaceJobs';
import { firstNameSegment } from '@/domain/geography/cityKeyText';
import { useFollowing } from '@/hooks/following/useFollowing';

import { FollowingListCard } from './FollowingListCard';
import { noMatchesState } from './listEmptyState';

const FILTERS = ['all', 'live', 'venues', 'teams'] as const;

export function FollowingScenesNearYouListScreen() {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [filter, setFilter] = useState<(typeof FILTERS)[number]>('all');
  const feed = useFollowing({ filter });

  const { cityLabel, discoverySource, travelModeDiscoveryActive, dateWindow } = feed.anchor;
  // Falls back to the full label when the first segment comes out empty.
  const city = firstNameSegment(cityLabel) || cityLabel;
  // The title and empty text name the city only if there is one and it did not come from the
  // device's position. Otherwise they speak of scenes nearby.
  const isCityChosen = city !== '' && discoverySource !== 'device';
  const items = searchFollowingItems(feed.filteredFallbackItems, query);
  // itemCount is the count after the search, so a search without matches counts as an empty list.
  const list = getFollowingListPresentation({ ...feed, itemCount: items.length });

  // The order of the checks matters. A load error comes first, so that a failed read is not
  // reported as an absence of scenes. The live hint comes before the general no-matches text, even
  // when a query is also typed. The trip and city texts are reached only with the all filter and a
  // blank query.
  function describeEmpty(): ListEmptyState {
    if (list.showError) {
      return {
        title: t('home.eventsLoadErrorTitle'),
        body: t('home.eventsLoadErrorBody'),
        actionLabel: t('common.retry'),
        onAction: () => void feed.retryFeed(),
      };
    }
    if (filter === 'live') {
      const { titleKey, bodyKey } = getSurfaceJobEmptyHint('following_live');
      return { title: t(titleKey), body: t(bodyKey) };
    }
    if (filter !== 'all' || query.trim()) return noMatchesState(t);
    if (travelModeDiscoveryActive && city && dateWindow) {
      const range = `${dateWindow.startDate} – ${dateWindow.endDate}`;
      return {
        title: t('travelMode.home.emptyTripWindowTitle', { city }),
        body: t('travelMode.home.emptyTripWindowBody', { range }),
      };
    }
    return isCityChosen
      ? {
          title: t('following.lists.noScenesIn', { city }),
          body: t('following.lists.noScenesInBody', { city }),
        }
      : { title: t('following.lists.noNearbyScenes'), body: t('following.lists.noNearbyScenesBody') };
  }

  return (
    <FilterListScreen
      title={isCityChosen ? t('following.lists.scenesIn', { city }) : t('following.lists.scenesNearYou')}
      filters={FILTERS.map((id) => ({ id, label: t(`following.filters.${id}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={items}
      keyExtractor={({ id }) => id}
      renderItem={(item) => <FollowingListCard item={item} />}
      isLoading={list.isLoading}
      onRefresh={feed.retryFeed}
      isOutdated={list.isOutdated}
      empty={describeEmpty()}
      testID="following-nearby-list"
    />
  );
}
