import { useRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { abortIncompleteAuthSession } from '@/stores/auth/session';

/** Signs out a member who can't finish signing in, or doesn't want to, and returns to the sign-in screen. */
export function useLeaveAccount(): () => Promise<void> {
  const router = useRouter();

  return async () => {
    await abortIncompleteAuthSession();
    router.replace(AUTH_ROUTES.signIn);
  };
}
