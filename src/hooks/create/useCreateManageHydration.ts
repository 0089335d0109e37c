import { useEffect, useMemo, useState } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { computeManagedEventCounts } from '@/domain/create/managedEventFilters';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useLoadingWatchdog } from '@/hooks/shell/useLoadingWatchdog';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

export function useCreateManageHydration() {
  const ownerId = useSessionOwnerId();
  const { events, hydrated, isRefreshing, lastRefreshedAt, error, syncFromServer, syncInBackground } =
    useCreateEventsStore();
  const [overdueFor, setOverdueFor] = useState<string | null>(null);
  const isOverdue = overdueFor !== null && overdueFor === ownerId;
  // Also true while a failed first read is being repeated. Until it succeeds, the list only seems to be empty.
  const isUnread = lastRefreshedAt === null && (isRefreshing || !hydrated);
  const isWaiting = ownerId !== null && isUnread && !isOverdue;

  useEffect(() => {
    if (ownerId) void syncFromServer();
  }, [ownerId, syncFromServer]);
  useReloadOnReturn(syncInBackground, subscribeToMinuteTicks);
  useLoadingWatchdog(isWaiting, () => setOverdueFor(ownerId), { subject: ownerId });

  return {
    counts: useMemo(() => computeManagedEventCounts(events), [events]),
    isLoading: isWaiting && events.length === 0,
    hasFailed: error !== null || (isOverdue && isUnread),
    reload: syncFromServer,
  };
}
