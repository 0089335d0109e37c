import { router } from 'expo-router';
import { useMemo, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { DiscoverableUserSearchSection } from '@/components/search/DiscoverableUserSearchSection';
import { foldText } from '@/core/text/fold';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { normalizePeopleSearchQuery, PEOPLE_SEARCH_MIN_CHARS } from '@/domain/search/peopleSearch';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { localizeSubjectName } from '@/domain/social/subjectNames';
import type { SuggestionKind } from '@/domain/social/suggestions/suggestion';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useSuggestedFollows } from '@/hooks/social/suggestions/useSuggestedFollows';

import { SuggestedFollowCard } from './SuggestedFollowCard';

const SUGGESTION_LIMIT = 48;

const FILTERS = [
  ['all', 'all'],
  ['user', 'people'],
  ['venue', 'venues'],
  ['team', 'teams'],
  ['organizer', 'organizers'],
  ['event', 'events'],
  ['artist', 'artists'],
] as const;

export function FollowingSuggestedListScreen() {
  const { t } = useAppTranslation();
  const anchor = useDiscoveryCityAnchor();
  const { items, isLoading, isOutdated, listPhase, refresh, dismiss } = useSuggestedFollows(SUGGESTION_LIMIT);
  const [filter, setFilter] = useState<SuggestionKind | 'all'>('all');
  const [typed, setTyped] = useState('');

  const query = foldText(normalizePeopleSearchQuery(typed));
  const isSearchingPeople =
    query.length >= PEOPLE_SEARCH_MIN_CHARS && (filter === 'all' || filter === 'user');
  const shown = useMemo(
    () =>
      items.filter(
        ({ entityKind, displayName, subtitle }) =>
          (filter === 'all' || filter === entityKind) &&
          !(isSearchingPeople && entityKind === 'user') &&
          [
            displayName,
            localizeSubjectName(entityKind, displayName, t),
            localizeStoredCityName(subtitle ?? '', null, t),
          ].some((text) => foldText(text).includes(query)),
      ),
    [filter, isSearchingPeople, items, query, t],
  );

  function resolveEmptyState(): ListEmptyState {
    const retry = { actionLabel: t('following.suggested.retry'), onAction: refresh };
    if (listPhase === 'error') {
      return {
        icon: 'cloud-offline-outline',
        title: t('following.suggested.errorTitle'),
        body: t('following.suggested.errorBody'),
        ...retry,
      };
    }
    if (query) return { icon: 'search-outline', title: t('following.v6Directory.noMatches') };

    const icon = 'sparkles-outline';
    if (filter === 'all')
      return { icon, title: t('following.suggested.emptyTitle'), body: t('following.suggested.emptyBody') };
    if (filter === 'user' && anchor.backendCityKey && !anchor.usedDefaultCity) {
      return {
        icon,
        title: t('following.suggested.localPeopleEmptyTitle', { city: anchor.cityLabel }),
        body: t('following.suggested.localPeopleEmptyBody'),
        ...retry,
      };
    }
    return {
      icon,
      title: t(`following.suggested.empty.${filter}.title`),
      body: t(`following.suggested.empty.${filter}.body`),
      ...(filter === 'user' && retry),
      ...(filter === 'team' && {
        actionLabel: t('following.suggested.chooseTeams'),
        onAction: () => router.push(PROFILE_ROUTES.sportsMatchday),
      }),
    };
  }

  return (
    <FilterListScreen
      title={t('following.lists.suggestedForYou')}
      filters={FILTERS.map(([id, label]) => ({ id, label: t(`following.suggestedFilters.${label}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={typed}
      onSearchQueryChange={setTyped}
      searchLabel={t('following.suggested.searchLabel')}
      items={shown}
      keyExtractor={({ id }) => id}
      renderItem={(item) => <SuggestedFollowCard item={item} onDismiss={dismiss} />}
      onRefresh={refresh}
      isOutdated={isOutdated}
      isLoading={isLoading && shown.length === 0 && !isSearchingPeople}
      empty={isSearchingPeople ? undefined : resolveEmptyState()}
      listHeaderComponent={
        isSearchingPeople ? <DiscoverableUserSearchSection query={typed} limit={20} flush /> : null
      }
      testID="suggested-list"
    />
  );
}
