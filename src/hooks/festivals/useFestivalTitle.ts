import { useEffect, useState } from 'react';

import { fetchEventRoomHeaderDetails } from '@/services/event-room/roomHeader';

/** A link may come without the festival's title. */
export function useFestivalTitle(parentEventId: string, givenTitle: string | undefined): string | undefined {
  const [read, setRead] = useState<{ id: string; title: string } | null>(null);
  useEffect(() => {
    if (!givenTitle) void fetchEventRoomHeaderDetails(parentEventId).then(setRead);
  }, [parentEventId, givenTitle]);
  return givenTitle ?? (read?.id === parentEventId ? read.title : undefined);
}
