import { useNavigation, useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

/**
 * Goes back to the step before, or to `fallback` from one that a link or a reload opened: what lies under the sign-in then
 * is the start of the app.
 */
export function useBackWithinSignIn(fallback: RouteHref): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => ((navigation.getState()?.index ?? 0) > 0 ? router.back() : router.replace(fallback));
}
