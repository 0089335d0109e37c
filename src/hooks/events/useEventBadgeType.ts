import { useSyncExternalStore } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { resolveEventBadgeType } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

export function useEventBadgeType(event: DiscoveryEvent) {
  return useSyncExternalStore(subscribeToMinuteTicks, () => resolveEventBadgeType(event));
}
