/*
 * Builds the list props for the creator's own events: filters with counts, cards, and a text for
 * each way the list can be empty. The filter is held here and passed to `useMyEvents`, while
 * counts and load state come from the shared `hydration`.
 */
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import type { ManagedEvent } from '@/domain/create/managedEvent';
import { MANAGE_FILTERS, type ManageFilter } from '@/domain/create/managedEventFilters';
import type { useCreateManageHydration } from '@/hooks/create/useCreateManageHydration';
import { useMyEvents } from '@/hooks/create/useMyEvents';
import { useOpenHostStudio } from '@/hooks/create/useOpenHostStudio';

import { ManageEventCard } from './ManageEventCard';

/**
 * Maps each filter to the middle part of its translation keys, so `needs_review` leads to
 * `reviewTitle` and `reviewBody`.
 */
const EMPTY_TEXTS = {
  all: 'none',
  live: 'live',
  draft: 'draft',
  needs_review: 'review',
  past: 'past',
  cancelled: 'cancelled',
} as const;

export function useManagedEventsList(
  hydration: ReturnType<typeof useCreateManageHydration>,
  { onMore, onCreate }: { onMore: (event: ManagedEvent) => void; onCreate: () => void },
) {
  const { t } = useAppTranslation();
  const [filter, setFilter] = useState<ManageFilter>('all');
  const events = useMyEvents(filter);
  const openHostStudio = useOpenHostStudio();
  const { counts, isLoading, hasFailed, reload } = hydration;
  // With no events at all, the general text is used under any filter. With 5 events but none
  // cancelled, the cancelled filter gets its own text and no create button.
  const emptyText = EMPTY_TEXTS[counts.all === 0 ? 'all' : filter];

  // A failed load has two outcomes. If events are held, they stay on screen and are marked as
  // outdated; if there are none, the empty state offers a retry.
  return {
    filters: MANAGE_FILTERS.map((id) => ({
      id,
      label: t(`create.manage.filters.${id}`),
      count: counts[id],
    })),
    selectedFilter: filter,
    onFilterChange: setFilter,
    items: events,
    keyExtractor: ({ id }: ManagedEvent) => id,
    renderItem: (event: ManagedEvent) => (
      <ManageEventCard event={event} onManage={openHostStudio} onMore={onMore} />
    ),
    isLoading,
    onRefresh: reload,
    isOutdated: hasFailed && counts.all > 0,
    empty:
      hasFailed && counts.all === 0
        ? ({
            icon: 'cloud-offline-outline',
            title: t('create.manage.loadFailedTitle'),
            body: t('create.hostStudio.failedBody'),
            actionLabel: t('common.retry'),
            onAction: () => void reload(),
          } as const)
        : ({
            icon: 'calendar-outline',
            title: t(`create.manage.empty.${emptyText}Title`),
            body: t(`create.manage.empty.${emptyText}Body`),
            ...(counts.all === 0 && { actionLabel: t('create.manage.create'), onAction: onCreate }),
          } as const),
    testID: 'create-manage',
  };
}
