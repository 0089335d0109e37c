import { useIsFocused } from 'expo-router';

import type { ScopedReadOptions } from '@/hooks/reads/useScopedRead';
import { onContentEventPublished } from '@/services/social/contentEvents';

export type ResultUpdates = Pick<ScopedReadOptions<never>, 'isInView' | 'reloadOn'>;

const RELOAD_ON = [onContentEventPublished];

export function useResultUpdates(): ResultUpdates {
  return { isInView: useIsFocused(), reloadOn: RELOAD_ON };
}
