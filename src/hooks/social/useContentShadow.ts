import { useCallback, useSyncExternalStore } from 'react';

import {
  getContentShadow,
  subscribeToContentShadow,
  type ContentShadow,
} from '@/stores/social/contentShadow';

export function useContentShadow(key: string): ContentShadow | undefined {
  const subscribe = useCallback((onChange: () => void) => subscribeToContentShadow(key, onChange), [key]);
  return useSyncExternalStore(subscribe, () => getContentShadow(key));
}
