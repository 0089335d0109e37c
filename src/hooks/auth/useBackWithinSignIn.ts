import { useNavigation, useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

/**
 * Returns to the previous sign-in step. If a link or a reload opened this step, there is no previous step, so opens
 * `fallback` instead.
 */
export function useBackWithinSignIn(fallback: RouteHref): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => ((navigation.getState()?.index ?? 0) > 0 ? router.back() : router.replace(fallback));
}
