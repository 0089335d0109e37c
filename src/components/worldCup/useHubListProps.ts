import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ListEmptyState } from '@/components/lists/FilterListScreen';
import type { WorldCupFeedState } from '@/hooks/worldCup/useWorldCupFeed';

/**
 * How a full-screen list shows the state of the read behind it. An outage never passes for an empty list, nor for all
 * there is where the app has rows of its own.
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
