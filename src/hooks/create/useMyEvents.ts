import { useMemo } from 'react';

import { filterManagedEvents, type ManageFilter } from '@/domain/create/managedEventFilters';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

/** The events that the member created or hosts. What counts as live or past is told when they change. */
export function useMyEvents(filter: ManageFilter = 'all') {
  const events = useCreateEventsStore((store) => store.events);
  return useMemo(() => filterManagedEvents(events, filter), [events, filter]);
}
