import { useRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/sessionRoutes';
import { completeAuthSessionAfterSignIn } from '@/stores/auth/completeSession';

/** Loads the account that has just signed in, and leaves for wherever it belongs. */
export function useFinishSignIn(): () => Promise<void> {
  const router = useRouter();

  return async () => {
    const { superseded, route } = await completeAuthSessionAfterSignIn();
    if (!superseded) router.replace(route ?? AUTH_ROUTES.recovery);
  };
}
