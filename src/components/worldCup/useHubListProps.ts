import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ListEmptyState } from '@/components/lists/FilterListScreen';
import type { WorldCupFeedState } from '@/hooks/worldCup/useWorldCupFeed';

/**
 * If the backend is unavailable, the list says so. Otherwise, an empty list would seem to mean that there is
 * nothing, and the built-in rows would seem complete.
 */
export function useHubListProps<Item>(
  { isLoading, isUnavailable, isOutdated, refresh }: WorldCupFeedState,
  items: readonly Item[],
  empty: ListEmptyState,
) {
  const { t } = useAppTranslation();
  const unavailable: ListEmptyState = {
    icon: 'cloud-offline-outline',
    title: t('worldCup.unavailableTitle'),
    body: t('worldCup.unavailableBody'),
    actionLabel: t('common.tryAgain'),
    onAction: () => void refresh(),
  };
  return {
    items,
    isLoading,
    isOutdated: isOutdated || (isUnavailable && items.length > 0),
    outdatedMessage: isUnavailable ? t('worldCup.unavailableTitle') : undefined,
    onRefresh: refresh,
    empty: isUnavailable ? unavailable : empty,
  };
}
