import { useIsFocused } from 'expo-router';

import { onRefusal } from '@/core/backend/failures';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

import type { ScopedReadOptions } from './useScopedRead';

type Occasions = NonNullable<ScopedReadOptions<never>['reloadOn']>;

/**
 * Options that read a screen's item again each minute, on each return, and when the backend refuses a change. Use them
 * if other people may change, hide or delete the item.
 */
export function useWhileOpen(more: Occasions = []): Pick<ScopedReadOptions<never>, 'isInView' | 'reloadOn'> {
  return { isInView: useIsFocused(), reloadOn: [subscribeToMinuteTicks, onRefusal, ...more] };
}
