import { useSyncExternalStore } from 'react';

import { formatRelativeTime } from '@/core/format/dateText';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

export const useRelativeTime = (since: string): string =>
  useSyncExternalStore(subscribeToMinuteTicks, () => formatRelativeTime(since));
