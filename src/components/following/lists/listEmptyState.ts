/*
 * Builds the two empty states that the following lists share, one for a failed feed and one for a
 * search or filter without matches.
 */
import type { Translate } from '@i18n/translationKey';

import type { ListEmptyState } from '@/components/lists/FilterListScreen';

export function feedUnavailableState(retry: () => Promise<unknown>, t: Translate): ListEmptyState {
  return {
    icon: 'cloud-offline-outline',
    title: t('following.feedUnavailableTitle'),
    body: t('following.feedUnavailableBody'),
    actionLabel: t('common.tryAgain'),
    // Discards the promise, so the action itself returns nothing to wait for.
    onAction: () => void retry(),
  };
}

export function noMatchesState(t: Translate): ListEmptyState {
  return {
    icon: 'search-outline',
    title: t('filterList.emptyTitle'),
    body: t('following.filtersHiddenBody'),
  };
}
