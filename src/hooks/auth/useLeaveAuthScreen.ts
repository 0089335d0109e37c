import { useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

export function useLeaveAuthScreen(fallback: RouteHref): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace(fallback));
}
