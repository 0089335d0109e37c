import { useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

/** Goes back. If a link or a reload opened the screen, there is no history, so opens `fallback` instead. */
export function useLeaveAuthScreen(fallback: RouteHref): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(fallback));
}
