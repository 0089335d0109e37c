import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

export function useFestivalHeader(parentEventId: string | null) {
  const { value } = useScopedValue(parentEventId, async () => {
    const header = await fetchEventRoomHeaderDetails(parentEventId ?? '');
    // The service returns null if the read fails. Throw an error, so that the read is retried.
    if (!header) throw new Error('festival_header_unavailable');
    return header;
  });
  return value;
}
