import { router } from 'expo-router';
import { useState } from 'react';

import { ListGroup } from '@design/surfaces/ListGroup';
import { ListRow } from '@design/surfaces/ListRow';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { DiscoverableUserSearchSection } from '@/components/search/DiscoverableUserSearchSection';
import { normalizePeopleSearchQuery, PEOPLE_SEARCH_MIN_CHARS } from '@/domain/search/peopleSearch';
import { PROFILE_ROUTES } from '@/domain/shell/profileRoutes';
import { localizeSuggestedFollowReason } from '@/domain/social/suggestions/reasonText';
import { useSuggestedUsers } from '@/hooks/social/suggestions/useSuggestedUsers';
import { isContactDiscoveryEnabled } from '@/services/social/contacts/contactMatching';

import { SuggestedUserCard } from './SuggestedUserCard';

const PEOPLE_LIMIT = 30;

export function FollowingUsersListScreen() {
  const { t } = useAppTranslation();
  const { users, isLoading, isOutdated, error, refresh } = useSuggestedUsers(PEOPLE_LIMIT);
  const [query, setQuery] = useState('');
  const isSearching = normalizePeopleSearchQuery(query).length >= PEOPLE_SEARCH_MIN_CHARS;

  const empty: ListEmptyState = {
    icon: error ? 'cloud-offline-outline' : 'people-outline',
    title: t(error ? 'following.suggested.errorTitle' : 'following.suggested.empty.user.title'),
    body: t(error ? 'following.suggested.errorBody' : 'following.suggested.empty.user.body'),
    ...(error && { actionLabel: t('following.suggested.retry'), onAction: refresh }),
  };

  return (
    <FilterListScreen
      title={t('following.v6Directory.findFriends')}
      toolbar={
        isContactDiscoveryEnabled() && (
          <ListGroup>
            <ListRow
              icon="people-outline"
              title={t('copy.CONTACT_DISCOVERY_COPY.settingsRowTitle')}
              subtitle={t('copy.CONTACT_DISCOVERY_COPY.settingsRowSubtitle')}
              onPress={() => router.push(PROFILE_ROUTES.contactDiscovery)}
            />
          </ListGroup>
        )
      }
      searchQuery={query}
      onSearchQueryChange={setQuery}
      searchLabel={t('following.v6Directory.searchLabel')}
      items={isSearching ? [] : users}
      keyExtractor={({ userId }) => userId}
      renderItem={(user) => (
        <SuggestedUserCard user={user} reason={localizeSuggestedFollowReason(user.reason, t)} />
      )}
      onRefresh={refresh}
      isOutdated={isOutdated}
      isLoading={isLoading && !isSearching}
      empty={isSearching ? undefined : empty}
      listHeaderComponent={
        isSearching ? <DiscoverableUserSearchSection query={query} limit={20} flush /> : null
      }
      testID="people-list"
    />
  );
}
