import type { EventAttendee } from '@/domain/events/social/eventAttendee';
import { useWhileOpen } from '@/hooks/reads/useWhileOpen';
import { fetchEventAttendees } from '@/services/events/counts/eventAttendees';

import { useEventDetailScopedResource } from './useEventDetailScopedResource';

const NOBODY: EventAttendee[] = [];

async function loadAttendees(eventId: string) {
  const result = await fetchEventAttendees(eventId, 'going');
  if (!result.ok) throw new Error(result.error.message);
  return result.data;
}

export function useEventAttendees(eventId: string) {
  const { value, isLoading, hasFailed, reload } = useEventDetailScopedResource(
    eventId,
    loadAttendees,
    NOBODY,
    undefined,
    useWhileOpen(),
  );
  return { attendees: value, isLoading, hasFailed, reload };
}
