import { useRouter } from 'expo-router';

import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { abortIncompleteAuthSession } from '@/stores/auth/session';

export function useLeaveAccount(): () => Promise<void> {
  const router = useRouter();

  return async () => {
    await abortIncompleteAuthSession();
    router.replace(AUTH_ROUTES.signIn);
  };
}
