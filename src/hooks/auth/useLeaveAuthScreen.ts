import { useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

/** Goes back, or to `fallback` from a screen that a link or a reload opened without history. */
export function useLeaveAuthScreen(fallback: RouteHref): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(fallback));
}
