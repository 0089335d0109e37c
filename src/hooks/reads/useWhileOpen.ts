import { useIsFocused } from 'expo-router';

import { onRefusal } from '@/core/backend/failures';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

import type { ScopedReadOptions } from './useScopedRead';

type Occasions = NonNullable<ScopedReadOptions<never>['reloadOn']>;

/** Other people may change, hide or delete the item that a screen shows. */
export function useWhileOpen(more: Occasions = []): Pick<ScopedReadOptions<never>, 'isInView' | 'reloadOn'> {
  return { isInView: useIsFocused(), reloadOn: [subscribeToMinuteTicks, onRefusal, ...more] };
}
