import { useNavigation, useRouter } from 'expo-router';

import type { RouteHref } from '@/domain/shell/routeHref';

export function useBackWithinSignIn(fallback: RouteHref): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => ((navigation.getState()?.index ?? 0) > 0 ? router.back() : router.replace(fallback));
}
