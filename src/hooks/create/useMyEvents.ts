import { useMemo } from 'react';

import { filterManagedEvents, type ManageFilter } from '@/domain/create/managedEventFilters';
import { useCreateEventsStore } from '@/stores/create/useCreateEventsStore';

/** Whether an event is live or past is checked again only when the list or the filter changes. */
export function useMyEvents(filter: ManageFilter = 'all') {
  const events = useCreateEventsStore((store) => store.events);
  return useMemo(() => filterManagedEvents(events, filter), [events, filter]);
}
