import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Notice } from '@design/states/Notice';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import {
  formatGatheringTeamSummary,
  type GatheringItem,
  searchGatheringItems,
} from '@/domain/worldCup/gatheringItem';
import type { WhereToWatchList } from '@/domain/worldCup/whereToWatch';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useOpenWorldCupCard } from '@/hooks/worldCup/useOpenWorldCupCard';
import type { WorldCupFeedState } from '@/hooks/worldCup/useWorldCupFeed';

import { useHubListProps } from './useHubListProps';
import { WorldCupGatheringListItem } from './WorldCupGatheringListItem';

interface GatheringListScreenProps<Tab extends string> {
  title: string;
  tabs: readonly { id: Tab; label: string }[];
  tab: Tab;
  onTabChange: (tab: Tab) => void;
  state: WorldCupFeedState;
  list: WhereToWatchList;
  formatSummary: (count: number) => string;
  testID: string;
  rowTestID: string;
}

export function GatheringListScreen<Tab extends string>({
  title,
  tabs,
  tab,
  onTabChange,
  state,
  list,
  formatSummary,
  testID,
  rowTestID,
}: GatheringListScreenProps<Tab>) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const [query, setQuery] = useState('');
  const openCard = useOpenWorldCupCard();
  const openEvent = useOpenEvent('world-cup');
  const { preferences, teams } = state;
  const items = searchGatheringItems(list.items, query);
  const teamSummary = formatGatheringTeamSummary(preferences);

  const chooseTeams = teams.nationalTeams.length === 0 &&
    (tab === 'my_teams' || tab === 'for_you') && {
      actionLabel: t('worldCup.chooseTeams'),
      onAction: () => router.push('/(profile)/sports-matchday'),
    };
  const listProps = useHubListProps(
    state,
    items,
    query.trim()
      ? { title: t('worldCup.noMatchesTitle'), body: t('worldCup.noMatchesBody', { query: query.trim() }) }
      : { icon: 'football-outline', ...list.emptyCopy, ...chooseTeams },
  );

  const header: ReactNode = items.length > 0 && (
    <View style={styles.header} testID={`${testID}-summary`}>
      {list.fallbackBanner && (
        <Notice
          title={list.fallbackBanner.title}
          message={list.fallbackBanner.body}
          {...chooseTeams}
          testID={`${testID}-fallback-banner`}
        />
      )}
      <Text variant="supporting" color="v3TextSecondary">
        {formatSummary(items.length)}
      </Text>
      {teamSummary && (
        <Text variant="metadata" color="v3TextMuted">
          {teamSummary}
        </Text>
      )}
    </View>
  );

  return (
    <FilterListScreen<GatheringItem, Tab>
      title={title}
      filters={tabs}
      selectedFilter={tab}
      onFilterChange={onTabChange}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      keyExtractor={({ id }) => id}
      renderItem={(item) => (
        <WorldCupGatheringListItem
          item={item}
          onPress={openCard}
          onPressEvent={openEvent}
          testID={`${rowTestID}-${item.id}`}
        />
      )}
      {...listProps}
      listHeaderComponent={state.isLoading ? null : <>{header}</>}
      testID={`${testID}-screen`}
    />
  );
}

const styles = StyleSheet.create({ header: { gap: 6, marginBottom: 12 } });
