import { useRouter } from 'expo-router';
import { useState } from 'react';

import { readOneOf } from '@/core/values/read';
import type { EventRoomTab } from '@/domain/event-room/roomTabs';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

/** The tab is also stored in the URL, so that it is kept after a reload or a sign-in. */
export function useRoomTab(tabs: readonly EventRoomTab[], first: EventRoomTab) {
  const router = useRouter();
  const kept = readOneOf(useRouteParam('openTab'), tabs);
  const [tab, setTab] = useState(kept ?? first);

  function openTab(next: EventRoomTab) {
    setTab(next);
    router.setParams({ openTab: next });
  }

  return [tab, openTab] as const;
}
