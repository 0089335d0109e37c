import { useIsFocused } from 'expo-router';

import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { onContentEventPublished } from '@/services/social/contentEvents';

export type ResultUpdates = Pick<ScopedReadOptions<never>, 'isInView' | 'again'>;

const AGAIN = [onContentEventPublished];

/** Has open results read again after a page, and once the member has changed an event. */
export function useResultUpdates(): ResultUpdates {
  return { isInView: useIsFocused(), again: AGAIN };
}
