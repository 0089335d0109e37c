import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ListEmptyState } from '@/components/lists/FilterListScreen';
import type { WorldCupFeedState } from '@/hooks/worldCup/useWorldCupFeed';

/** How a full-screen list shows the state of the read behind it. An outage never passes for an empty list. */
export function useHubListProps(
  { isLoading, isUnavailable, isOutdated, refresh }: WorldCupFeedState,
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
  return { isLoading, isOutdated, onRefresh: refresh, empty: isUnavailable ? unavailable : empty };
}
