import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

export function useFestivalTitle(parentEventId: string, givenTitle: string | undefined): string | undefined {
  const { value: header } = useScopedValue(givenTitle ? null : parentEventId, () =>
    fetchEventRoomHeaderDetails(parentEventId),
  );
  return givenTitle ?? header?.title;
}
