import { useSyncExternalStore } from 'react';

import { formatRelativeTime } from '@/core/format/dateText';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

/** How long ago something happened, such as "5m ago". Follows the clock. */
export const useRelativeTime = (since: string): string =>
  useSyncExternalStore(subscribeToMinuteTicks, () => formatRelativeTime(since));
