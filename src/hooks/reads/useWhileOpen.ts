import { useIsFocused } from 'expo-router';

import { onRefusal } from '@/core/backend/failures';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

import type { ScopedReadOptions } from './useScopedRead';

type Occasions = NonNullable<ScopedReadOptions<never>['reloadOn']>;

/**
 * Options for `useScopedRead`, for the item that a screen or card shows. Other people may change, hide or delete it
 * meanwhile. So it reloads on each return, each minute while in view, and when the backend has refused a change. `more`
 * adds further events that cause a reload.
 */
export function useWhileOpen(more: Occasions = []): Pick<ScopedReadOptions<never>, 'isInView' | 'reloadOn'> {
  return { isInView: useIsFocused(), reloadOn: [subscribeToMinuteTicks, onRefusal, ...more] };
}
