import { useRouter } from 'expo-router';

import { EmptyState } from '@design/states/EmptyState';
import { LoadingState } from '@design/states/LoadingState';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { normalizePeopleSearchQuery, PEOPLE_SEARCH_MIN_CHARS } from '@/domain/search/peopleSearch';
import { getSearchEmptyCopy } from '@/domain/search/results/searchEmptyCopy';
import { useConfirmedMemberId } from '@/hooks/auth/useConfirmedMemberId';
import { useIsSessionAwaited } from '@/hooks/auth/useIsSessionAwaited';

import { DiscoverableUserSearchSection } from '../DiscoverableUserSearchSection';

export function PeopleSearch({ query }: { query: string }) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const isMember = useConfirmedMemberId() !== null;
  const isAwaited = useIsSessionAwaited();

  if (isAwaited) return <LoadingState variant="skeleton-rows" />;
  if (!isMember) {
    return (
      <EmptyState
        variant="card"
        icon="lock-closed-outline"
        title={t('home.searchOverlay.signInForPeople')}
        body={t('home.searchOverlay.signInForPeopleBody')}
        actionLabel={t('common.signIn')}
        onAction={() => router.push('/(auth)/sign-in')}
      />
    );
  }
  return normalizePeopleSearchQuery(query).length < PEOPLE_SEARCH_MIN_CHARS ? (
    <EmptyState
      variant="card"
      icon="people-outline"
      {...getSearchEmptyCopy({ category: 'people', hasQuery: false })}
    />
  ) : (
    <DiscoverableUserSearchSection flush query={query} limit={20} testID="search-people" />
  );
}
