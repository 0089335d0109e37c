import { useSyncExternalStore } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { resolveEventBadgeType } from '@/domain/events/card/cardSigns';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

/** Follows the clock, and draws again only when the badge changes. */
export function useEventBadgeType(event: DiscoveryEvent) {
  return useSyncExternalStore(subscribeToMinuteTicks, () => resolveEventBadgeType(event));
}
