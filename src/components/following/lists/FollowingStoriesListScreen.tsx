/*
 * Shows followed stories as a grid of avatars in three columns, with filters and a search by name.
 * Stories come from useFollowing with a clip limit of 50, pass through the scene filter and then
 * the name search, and open through useOpenStory. Watched state is looked up for each story as its
 * cell is drawn.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { StoryAvatar } from '@/components/stories/StoryAvatar';
import { searchByTexts } from '@/domain/following/followingFilters';
import {
  filterSceneFeedStories,
  getSceneFeedEmptyCopy,
  SCENE_FEED_FILTERS,
  type SceneFeedFilter,
} from '@/domain/stories/sceneFeedFilters';
import type { StoryItem } from '@/domain/stories/storyItem';
import { useFollowing } from '@/hooks/following/useFollowing';
import { useOpenStory } from '@/hooks/stories/useOpenStory';
import { useWatchedStories } from '@/hooks/stories/useWatchedStories';

import { feedUnavailableState, noMatchesState } from './listEmptyState';

export function FollowingStoriesListScreen() {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [filter, setFilter] = useState<SceneFeedFilter>('all');
  const { stories, areStoriesLoading, anchor, storiesError, retryFeed } = useFollowing({
    storyClipLimit: 50,
  });
  const openStory = useOpenStory();
  const isWatched = useWatchedStories();
  // Hands over the complete story list along with the pressed story, not the filtered or searched
  // one.
  const play = useCallback((story: StoryItem) => openStory(story, stories), [openStory, stories]);
  // True once the anchor is hydrated, if it fell back to the default city outside travel mode.
  // Before hydration, the default city proves nothing yet.
  const locationUnavailable = anchor.hydrated && !anchor.travelModeDiscoveryActive && anchor.usedDefaultCity;
  // Only a typed query gives the no-matches text here, because getSceneFeedEmptyCopy already takes
  // the filter into account.
  const nothing = query.trim()
    ? noMatchesState(t)
    : { icon: 'aperture-outline' as const, ...getSceneFeedEmptyCopy(filter, locationUnavailable, t) };

  // Loading and error replace the grid only while there are no stories. With stories present, a
  // failed read just marks them as outdated.
  return (
    <FilterListScreen
      title={t('following.followedScenes')}
      filters={SCENE_FEED_FILTERS.map((id) => ({ id, label: t(`sceneFeed.filters.${id}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={searchByTexts(filterSceneFeedStories(stories, filter), query, ({ name }) => [name])}
      keyExtractor={({ id }) => id}
      numColumns={3}
      renderItem={(story) => (
        <View style={styles.cell}>
          <StoryAvatar compact story={story} isViewed={isWatched(story)} onPress={play} />
        </View>
      )}
      isLoading={areStoriesLoading && stories.length === 0}
      onRefresh={retryFeed}
      isOutdated={storiesError && stories.length > 0}
      empty={storiesError && stories.length === 0 ? feedUnavailableState(retryFeed, t) : nothing}
      testID="following-stories-list"
    />
  );
}

/**
 * A fixed third of the width keeps the cells of an incomplete last row as wide as the others.
 */
const styles = StyleSheet.create({ cell: { width: '33.33%', paddingVertical: 12, paddingHorizontal: 4 } });
