import { useRouter } from 'expo-router';
import { useCallback } from 'react';

import { pushHrefOnce } from '@/services/shell/navigation/pushOnce';

export function useOpenHostStudio(): (eventId: string) => void {
  const router = useRouter();
  return useCallback(
    (id) => void pushHrefOnce(router, { pathname: '/create/event-studio/[id]', params: { id } }),
    [router],
  );
}
