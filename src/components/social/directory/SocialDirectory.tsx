import { router } from 'expo-router';
import { type ReactElement, useMemo, useState } from 'react';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen, type ListEmptyState } from '@/components/lists/FilterListScreen';
import { isUuid } from '@/core/text/uuid';
import { matchesDirectorySearch } from '@/domain/social/followDirectory';
import type { DirectoryStatus } from '@/hooks/social/useDirectoryList';

const DIRECTORIES = ['following', 'followers'] as const;
type Directory = (typeof DIRECTORIES)[number];

type DirectoryTab<Row> = { id: string; label: string; rows: readonly Row[]; empty: ListEmptyState };

interface SocialDirectoryProps<Row> {
  active: Directory;
  targetUserId?: string;
  list: { status: DirectoryStatus; count?: number; isOutdated: boolean; retry: () => Promise<unknown> };
  /** The first tab contains all rows. */
  tabs: readonly DirectoryTab<Row>[];
  keyExtractor: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
}

export const findFriends = () => router.push('/following/suggested');

export function SocialDirectory<Row extends { displayName: string; username?: string | null }>({
  active,
  targetUserId,
  list: { status, count, isOutdated, retry },
  tabs,
  keyExtractor,
  renderRow,
}: SocialDirectoryProps<Row>) {
  const { t } = useAppTranslation();
  const [tabId, setTabId] = useState<string>();
  const [query, setQuery] = useState('');
  const tab = tabs.find(({ id }) => id === tabId) ?? tabs[0];
  const rows = useMemo(
    () => tab?.rows.filter((row) => matchesDirectorySearch(row, query)) ?? [],
    [query, tab],
  );

  const withCount = (label: string, shown: number | undefined) =>
    shown === undefined ? label : `${label} ${shown}`;

  function switchTo(directory: Directory) {
    // Replace the route, so that going back leaves the lists even if the member has switched several times.
    if (directory !== active)
      router.replace({ pathname: `/${directory}`, params: targetUserId ? { userId: targetUserId } : {} });
  }

  function resolveEmptyState(): ListEmptyState | undefined {
    if (status === 'private')
      return {
        icon: 'lock-closed-outline',
        title: t('following.lists.privateTitle'),
        body: t('following.lists.privateBody'),
      };
    if (status === 'failed') {
      const isBadLink = !!targetUserId && !isUuid(targetUserId);
      return {
        icon: isBadLink ? 'unlink-outline' : 'cloud-offline-outline',
        title: t(`following.lists.${active}LoadFailedTitle`),
        body: t(isBadLink ? 'following.lists.badLinkBody' : 'following.lists.followersLoadFailedBody'),
        actionLabel: t('common.tryAgain'),
        onAction: retry,
      };
    }
    if (query.trim()) return { icon: 'search-outline', title: t('following.v6Directory.noMatches') };
    return tab && { icon: 'people-outline', ...tab.empty };
  }

  return (
    <FilterListScreen
      title={t('following.v6Directory.connections')}
      actions={
        !targetUserId && (
          <IconButton
            icon="person-add-outline"
            accessibilityLabel={t('following.v6Directory.findFriends')}
            onPress={findFriends}
          />
        )
      }
      toolbar={
        <ChoiceRail
          look="segments"
          choices={DIRECTORIES.map((value) => ({
            value,
            label: withCount(t(`following.v6Directory.${value}`), value === active ? count : undefined),
          }))}
          value={active}
          onChange={switchTo}
        />
      }
      filters={tabs.map(({ id, label, rows: { length } }) => ({
        id,
        label: withCount(label, status === 'ready' ? length : undefined),
      }))}
      selectedFilter={tab?.id}
      onFilterChange={setTabId}
      searchQuery={query}
      onSearchQueryChange={tabs[0]?.rows.length ? setQuery : undefined}
      searchLabel={t('following.v6Directory.searchLabel')}
      items={rows}
      keyExtractor={keyExtractor}
      renderItem={renderRow}
      isLoading={status === 'loading'}
      onRefresh={retry}
      isOutdated={isOutdated}
      empty={resolveEmptyState()}
      testID={`${active}-list`}
    />
  );
}
