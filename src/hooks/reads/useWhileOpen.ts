import { useIsFocused } from 'expo-router';

import { onRefusal } from '@/core/backend/failures';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

import type { ScopedReadOptions } from './useScopedRead';

type Occasions = NonNullable<ScopedReadOptions<never>['again']>;

/**
 * How `useScopedRead` reads the one thing that a screen or a card is about, which others may change, close or delete
 * meanwhile: at each return, each minute in view, and at once when the backend has refused a change. `more` names
 * further occasions.
 */
export function useWhileOpen(more: Occasions = []): Pick<ScopedReadOptions<never>, 'isInView' | 'again'> {
  return { isInView: useIsFocused(), again: [subscribeToMinuteTicks, onRefusal, ...more] };
}
