import { useEffect, useMemo, useState } from 'react';

import { computeManagedEventCounts } from '@/domain/create/managedEventFilters';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useReloadOnReturn } from '@/hooks/reads/useReloadOnReturn';
import { useLoadingWatchdog } from '@/hooks/shell/useLoadingWatchdog';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

export function useCreateManageHydration() {
  const ownerId = useSessionOwnerId();
  const { events, hydrated, error, syncFromServer } = useCreateEventsStore();
  const [overdueFor, setOverdueFor] = useState<string | null>(null);
  const isOverdue = overdueFor !== null && overdueFor === ownerId;
  const isWaiting = ownerId !== null && !hydrated && !isOverdue;

  useEffect(() => {
    if (ownerId) void syncFromServer();
  }, [ownerId, syncFromServer]);
  useReloadOnReturn(syncFromServer);
  useLoadingWatchdog(isWaiting, () => setOverdueFor(ownerId), { subject: ownerId });

  return {
    counts: useMemo(() => computeManagedEventCounts(events), [events]),
    isLoading: isWaiting && events.length === 0,
    hasFailed: error !== null || (isOverdue && !hydrated),
    reload: syncFromServer,
  };
}
